import { globalSetting, serverRoot } from '@/app/config'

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

/** Where people open the app in a browser, without a "/" at the end. */
export const webAppAddress = () => links.webApp?.replace(/\/$/, '') || serverRoot()

/** A legal page as the server itself shows it: it opens beside what somebody is doing. */
export const legalPage = (name: 'privacy-policy' | 'coppa-statement' | 'terms-of-use' | 'terms-and-conditions') =>
  `${serverRoot()}/#/${name}`

export const legalLinks = () => [
  { label: 'Privacy Policy', url: legalPage('privacy-policy') },
  { label: 'COPPA Statement', url: legalPage('coppa-statement') },
  { label: 'Terms of Use', url: legalPage('terms-of-use') },
]
