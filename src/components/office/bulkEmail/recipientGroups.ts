import type { FormMessage } from '@/services/requests/formResult'

/** The boxes for organisations, by the keys under which their choices are sent. */
export const organisationBoxes = {
  districts: { id: 'Opt2', placeholder: 'Select Districts', name: 'District' },
  serviceUnits: { id: 'Opt3', placeholder: 'Service Units', name: 'Service Unit' },
  troops: { id: 'Opt4', placeholder: 'Troops', name: 'Troop' },
  cupboards: { id: 'Opt5', placeholder: 'Select Cupboards', name: 'Cupboard' },
}
export type Organisations = keyof typeof organisationBoxes

export interface RecipientGroup {
  /** The last one needs a choice; those before it narrow its list. */
  boxes: Organisations[]
  /** The box that asks "Only" or "And All Users Below". Without one it is "Only". */
  usersBox?: string
}

/** By the values of the server's group list. */
export const recipientGroups: Record<number, RecipientGroup | undefined> = {
  0: { boxes: [], usersBox: 'singleOpt2' },
  1: { boxes: ['districts'], usersBox: 'singleOpt3' },
  2: { boxes: ['districts', 'serviceUnits'], usersBox: 'singleOpt4' },
  3: { boxes: ['districts', 'serviceUnits', 'troops'] },
  5: { boxes: ['cupboards'], usersBox: 'singleOpt5' },
}

export const userOptions = [{ code: '0', value: 'Only' }, { code: '1', value: 'And All Users Below' }]

export const missing = {
  group: { Name: 'Group', Message: 'Select Group to email' },
  organisations: (key: Organisations): FormMessage =>
    ({ Name: organisationBoxes[key].name, Message: `Select ${organisationBoxes[key].name}(s) to email` }),
  users: { Name: 'UserOptions', Message: 'Choose to send to selected users Only or include All Users Below' },
  subject: { Name: 'Subject', Message: 'Enter an email Subject' },
  body: { Name: 'Message', Message: 'Enter an email Message' },
}
