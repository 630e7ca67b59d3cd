import { globalSetting } from '@/app/config'
import { serverRoot } from '@/services/serverAddress'

const { links = {} } = globalSetting

/** A site is labelled with its domain's name. */
const site = (url = '') => ({ label: url.replace(/^https?:\/\/(www\.)?|\/.*$/g, ''), url })

export const organisationLinks = [site(links.cookieSite), site(links.mainSite)]
export const boothLocatorLink = { label: 'Booth Locator', url: links.boothLocator }
export const makerLinks = [
  { label: 'facebook', url: links.facebook },
  { label: 'instagram', url: links.instagram },
  site(links.makerSite),
]

/** The legal pages as the server itself shows them. */
export const legalLinks = () => [
  { label: 'Privacy Policy', url: `${serverRoot()}/#/privacy-policy` },
  { label: 'COPPA Statement', url: `${serverRoot()}/#/coppa-statement` },
  { label: 'Terms of Use', url: `${serverRoot()}/#/terms-of-use` },
]
