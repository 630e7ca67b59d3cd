import { openModal } from '@/platform/dialogs'
import type { Id } from '@/services/vocabulary/id'
import VelSelectAvatar from './VelSelectAvatar.vue'

/** A ready-made picture that the server offers. */
export interface ReadyAvatar {
  id: Id
  /** The picture's address. */
  image: string
}

export interface ChosenAvatar {
  /** A data address for an own picture, else that of the ready-made one. */
  avatar: string
  /** The id of the ready-made one; empty for an own picture. */
  key: ReadyAvatar['id']
}

/** Lets the user choose a profile picture. Nothing comes back unless it is saved. A list may fill in later. */
export const chooseAvatar = (iconList?: ReadyAvatar[]) => openModal<ChosenAvatar>(
  VelSelectAvatar,
  { iconList, title: iconList ? 'Choose your own image or select one of ours' : 'Choose your own image' },
  { closeicon: true, size: 'small' },
)
