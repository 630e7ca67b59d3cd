import { defineAsyncComponent, markRaw, shallowReactive, type AsyncComponentLoader, type Component } from 'vue'
import { messages, timeToRead, toast } from './messages'
import { restart } from './page'
import { dealWith, pressedControl } from './pressed'
import { isRenewed } from './release'

export interface OpenDialog {
  id: number
  component: Component
  props: Record<string, unknown>
  /** Only an answer closes it: a press beside it and Escape do nothing. */
  mustAnswer: boolean
  /** A cross in the corner leaves it, also where a press beside it does not. */
  closeicon: boolean
  size: 'small' | 'medium' | 'large'
  close: (value?: unknown) => void
  answer: Promise<unknown>
}

/** The open dialogs, the newest on top, as `VelDialogs` shows them. */
export const dialogs = shallowReactive<OpenDialog[]>([])

/**
 * Shows a component in a dialog and resolves with the value of its "close" event, or with nothing when the user
 * leaves it. Opening what is open already, as a second quick press does, gives the first one's answer.
 */
export function openModal<T>(
  component: Component,
  props: Record<string, unknown> = {},
  { mustAnswer = false, closeicon = false, size = 'medium' }: Partial<Pick<OpenDialog, 'mustAnswer' | 'closeicon' | 'size'>> = {},
): Promise<T | undefined> {
  const open = dialogs.find(dialog => dialog.component === component && isSame(dialog.props, props))
  if (open) return open.answer as Promise<T | undefined>

  const { promise, resolve } = withResolvers<unknown>()
  const opener = pressedControl()
  const dialog: OpenDialog = {
    id: ++messages.said,
    component: markRaw(component),
    props,
    mustAnswer,
    closeicon,
    size,
    answer: promise,
    close(value) {
      const place = dialogs.indexOf(dialog)
      if (place >= 0) dialogs.splice(place, 1)
      // What the answer leads to is about what was pressed before.
      dealWith(opener)
      resolve(value)
    },
  }
  dialogs.push(dialog)
  return promise as Promise<T | undefined>
}

/**
 * A component for `openModal` that loads when it is first shown. When it can't be had, without a network, its dialogs
 * end and the user is told. `isFrame` is said of what shows all of them.
 */
export function dialogPart(loader: AsyncComponentLoader, { isFrame = false } = {}) {
  const part: Component = defineAsyncComponent({
    loader,
    async onError(_error, _retry, fail) {
      dialogs.filter(({ component }) => isFrame || component === part).forEach(dialog => dialog.close())
      fail()
      if (!await tellOfRelease({ canAsk: !isFrame && part !== VelQuestion })) toast()
    },
  })
  return part
}

/** For a file of the app that didn't load. After a new release, trying again can't help: true when it has said so. */
export async function tellOfRelease({ canAsk = true } = {}) {
  if (!await isRenewed()) return false
  const title = 'Biscova has been updated'
  const text = 'This needs the new version. What you have not saved will be lost when it loads.'
  const question = { title, text, yes: 'Load Now', no: 'Later' }
  if (canAsk) void confirm(question).then(yes => yes && restart(window.location.hash))
  else toast(`${title}. Please open it again.`, 'warning', timeToRead)
  return true
}

export interface Question {
  title: string
  /** Plain text; line breaks stay. */
  text?: string
  yes?: string
  no?: string
  /** The text stands in red. */
  important?: boolean
  /** Only its buttons close it. Otherwise a press beside it and Escape count as "no". */
  mustAnswer?: boolean
}

const VelQuestion = dialogPart(() => import('@/widgets/messages/VelQuestion.vue'))

/** Asks and waits: true only for "yes". */
export const confirm = async ({ mustAnswer, ...question }: Question) =>
  await openModal<boolean>(VelQuestion, { yes: 'Yes', no: 'No', ...question }, { size: 'small', mustAnswer }) === true

/** Tells something that has to be read. */
export const alert = async (title: string, text?: string) => {
  await openModal(VelQuestion, { title, text, yes: 'OK' }, { size: 'small' })
}

/** A short notice, for as long as it is said to stay. */
export const notify = (text: string, type: 'info' | 'success' | 'warning' | 'error' = 'info', duration = 2500) =>
  toast(text, type === 'info' ? 'none' : type, duration)

function isSame(a: Record<string, unknown>, b: Record<string, unknown>) {
  const keys = Object.keys(a)
  return keys.length === Object.keys(b).length && keys.every(key => a[key] === b[key])
}

function withResolvers<T>() {
  let resolve!: (value: T) => void
  const promise = new Promise<T>((done) => { resolve = done })
  return { promise, resolve }
}
