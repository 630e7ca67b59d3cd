/*
 * Tests the picture dialogs through what a user presses and sees, and `choosePicture` by calling
 * it with a made-up input event. The dialog tests show `VelDialogs` first, since the dialogs
 * appear there; the table of files reads the toast from the shared `messages`.
 */
import { expect, test } from 'vitest'
import { press, sees, show } from '@practice/testing/screen'
import { eventually } from '@practice/testing/usePractice'
import { messages } from '@/platform/messages'
import VelDialogs from '@/widgets/messages/VelDialogs.vue'
import { chooseAvatar } from './chooseAvatar'
import { choosePicture } from './choosePicture'
import VelSelectImage from './VelSelectImage.vue'

const icons = ['owl', 'fox'].map(id => ({ id, image: `https://pictures.example/${id}.png` }))

test('a profile picture counts once it is saved', async () => {
  show(VelDialogs)
  const left = chooseAvatar(icons)
  await press('Picture 1')
  // Closing drops the pick, so the promise resolves to undefined.
  await press('Close')
  expect(await left).toBeUndefined()

  const saved = chooseAvatar(icons)
  await sees('Or select one of ours')
  await press('Picture 1')
  await press('Picture 2')
  await press('Save')
  expect(await saved).toEqual({ avatar: icons[1]!.image, key: 'fox' })
})

test('a form\'s picture is deleted after a question', async () => {
  show(VelDialogs)
  const picker = show(VelSelectImage, { props: { image: icons[0]!.image } })
  await press('Delete')
  await sees('Cancel')
  // The first press just asks; the empty image is emitted after the second.
  expect(picker.emitted('update:image')).toBeUndefined()
  await press('Delete')
  await eventually(() => expect(picker.emitted('update:image')).toEqual([['']]))
})

// The limit itself still passes: 500 × 1000 bytes are taken, 501 × 1000 are not. The last file
// fails by its name, though its type says image/png.
test.each([
  ['photo.PNG', 500, 'data:image/png;base64,', undefined],
  ['photo.png', 501, undefined, 'Your image cannot be bigger than 0.5 MB'],
  ['photo.heic', 1, undefined, 'Unsupported file type.  Supported file type(s): png, jpg'],
])('takes %s with %i KB or says why not', async (name, kilobytes, start, message) => {
  const file = new File([new Uint8Array(kilobytes * 1000)], name, { type: 'image/png' })
  const input = { files: [file], value: name }
  // The cases share this text, so one case's message would show up in the next.
  messages.text = ''
  const picture = await choosePicture({ target: input } as unknown as Event, { fileTypes: ['png', '.jpg'], maxFileSize: '500' })
  expect([picture?.slice(0, start?.length), messages.text || undefined, input.value]).toEqual([start, message, ''])
})
