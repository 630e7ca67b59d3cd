import { globalSetting } from '@/app/config'

const { links = {} } = globalSetting

/** The common texts that every page has from its start. `commonStrings` has them too, with all the others. */
export const generalError = 'An error has occurred. Please try again.'

export const socialInfo = {
  facebook: { title: 'Facebook', url: links.facebook ?? '' },
  instagram: { title: 'Instagram', url: links.instagram ?? '' },
  youtube: { title: 'Youtube', url: links.youtube ?? '' },
  flickr: { title: 'Flickr', url: links.flickr ?? '' },
}

export const mayBeSavedText = 'No answer has come, so this may have been saved. Please check before you send it again.'
