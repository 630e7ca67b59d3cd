import { confirm } from '@/platform/dialogs'

/** "Are you sure you want to delete this Proceed Plan?" */
export const askFirst = (verb: 'Deactivate' | 'Delete', noun: 'Proceed Plan' | 'Recognition Plan') => confirm({
  title: `${verb} ${noun}`,
  text: `Are you sure you want to ${verb.toLowerCase()} this ${noun}?`,
  yes: verb,
  no: 'Cancel',
  mustAnswer: true,
})
