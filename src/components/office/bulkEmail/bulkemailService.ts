/*
 * Reads what the bulk email screens need from the ported administration: the choices for the
 * recipient boxes and the mails in its list. The choices pass through one helper, which turns
 * their Text and Value pairs into entries for a choice list.
 */
import { dataService } from '@/services/requests/dataService'
import { toChoices, type ChoiceValue, type PortedChoices } from '../choices/ChoiceList'

export interface BulkEmailRow {
  EmailID: number
  Subject: string
  /** Empty while it has not been sent. */
  SentDateString: string | null
}

const choices = (action: string, params?: Record<string, string>) =>
  dataService.get<PortedChoices>(`/ported/bulkemail/${action}`, { params }).then(toChoices)

export const bulkemailService = {
  getGroups: () => choices('GetInitialDropdownData/'),
  getDistricts: () => choices('GetDistricts'),
  getServiceUnits: (districts: ChoiceValue[]) => choices('GetServiceUnits', { districts: districts.join() }),
  getTroops: (districts: ChoiceValue[], serviceUnits: ChoiceValue[]) =>
    choices('GetTroopsForServiceUnit', { districts: districts.join(), serviceUnits: serviceUnits.join() }),
  getCupboards: () => choices('GetCupboards'),
  /** Those with this subject. */
  async findEmails(subject: string) {
    const emails = await dataService.get<BulkEmailRow[]>('/ported/bulkemail/list')
    // Only the stored subject is trimmed: " News " is found by "News", but a subject passed in
    // with outer blanks finds nothing.
    return emails.filter(email => email.Subject.trim() === subject).map(stored =>
      ({ stored, name: `"${subject}" (${stored.SentDateString ? `sent ${stored.SentDateString}` : 'not sent yet'})` }))
  },
}
