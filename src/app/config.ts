/** The settings of this installation, from env.js beside the page. A missing one reads as absent. */
export interface EnvironmentSettings {
  enableInsight?: boolean
  insightKey?: string
  creditCardDevPublicKey?: string
  login?: string
  timeOut?: number
  googleTagManagerKey?: string
  /** Outside pages that the chrome links to. */
  links?: Partial<Record<'facebook' | 'instagram' | 'youtube' | 'flickr' | 'cookieSite' | 'mainSite', string>>
    & Partial<Record<'boothLocator' | 'makerSite' | 'helpPicture' | 'creditSite', string>>
    & Partial<Record<'webApp' | 'cookieProgram' | 'makerContact' | 'salesPledge' | 'safetyPledge' | 'childrensPrivacyLaw', string>>
  /** What shared posts are tagged with: single words, without "#". */
  hashtags?: Partial<Record<'organisation' | 'maker' | 'cookies', string>>
  contact?: Partial<Record<'address' | 'phone' | 'email' | 'maker' | 'legalName' | 'postalAddress', string>>
}

export const globalSetting: EnvironmentSettings = (window.__env ??= {})

const env = import.meta.env

/** The settings of the build; .env tells what each is for. */
export const CONFIG = {
  timeout: 30_000,
  long_timeout: 60_000,
  very_long_timeout: 150_000,
  baseURL: (env.BISCOVA_BASE_URL ?? '').replace(/\/+$/, ''),
  notShownOnline: env.BISCOVA_NOT_SHOWN_ONLINE ?? '',
  shellScript: env.BISCOVA_SHELL_SCRIPT ?? '',
  tokeniserScript: env.BISCOVA_TOKENISER_SCRIPT ?? '',
  cardTestKey: env.BISCOVA_CARD_TEST_KEY ?? '',
  captchaScript: env.BISCOVA_CAPTCHA_SCRIPT ?? '',
  captchaSiteKey: env.BISCOVA_CAPTCHA_SITE_KEY ?? '',
  foodWarningPage: env.BISCOVA_FOOD_WARNING_PAGE ?? '',
  mapScript: env.BISCOVA_MAP_SCRIPT ?? '',
  googlemap_client_id: env.BISCOVA_MAP_CLIENT_ID ?? '',
  googlemap_crypto_key: env.BISCOVA_MAP_SIGNING_KEY ?? '',
  facebook_app_id: env.BISCOVA_SOCIAL_APP_ID ?? '',
  facebookScript: env.BISCOVA_FACEBOOK_SCRIPT ?? '',
  twitterScript: env.BISCOVA_TWITTER_SCRIPT ?? '',
}

/** The server that answers this app: the configured one, else the one that the page comes from. */
export const serverRoot = () => CONFIG.baseURL || window.location.origin
