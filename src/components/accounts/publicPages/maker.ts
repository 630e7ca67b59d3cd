import { globalSetting } from '@/app/config'
import { webAppAddress } from '@/navigation/links'

const { contact = {}, links = {} } = globalSetting

/** Who stands behind the app, as this installation says. */
export const maker = {
  name: contact.maker ?? 'Biscova',
  legalName: contact.legalName ?? contact.maker ?? 'Biscova',
  email: contact.email ?? '',
  postalAddress: contact.postalAddress ?? contact.address ?? '',
  site: webAppAddress(),
  contactPage: links.makerContact,
}

/** Outside pages that the texts refer to. */
export const { salesPledge, safetyPledge, childrensPrivacyLaw } = links
