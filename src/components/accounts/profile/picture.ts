import type { Id } from '@/services/vocabulary/id'

/** A profile picture that is being edited. */
export interface Picture {
  /** An own picture is a data address, a stored or ready-made one that of the web. */
  image: string
  /** The id of a ready-made picture; null once an own one was chosen, empty while nothing was. */
  id: Id | null
  /** The server has it since the last save. */
  isSaved?: boolean
}

export const noPicture = (): Picture => ({ image: '', id: '' })

/** What a save sends: only a new picture of their own travels whole, the others are at the server already. */
export const pictureBody = ({ image, id, isSaved }: Picture) =>
  (isSaved ? { image: '', image_key: '' } : { image: image.startsWith('data:') ? image : '', image_key: id })
