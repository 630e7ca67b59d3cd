import { dialogPart, openModal } from '@/platform/dialogs'
import type { ServerPage } from './page/ServerPage'
import type { FormResult } from '@/services/requests/formResult'

/** A form that the server makes and reads, as a screen describes it. These are the props of `VelServerForm` too. */
export interface ServerForm {
  /** How the dialog is called when it is read aloud. */
  title?: string
  /** The page's path: path`/ported/bank/edit?id=${id}`. */
  url: string
  /** Asks for the page with these fields, where a path has no room for them. */
  data?: Record<string, string>
  /** The name under which the page's buttons call `save` and `cancel`: "bank" for `bank.save()`. */
  alias: string
  /** Dresses the page when it is drawn. Without it, the fields that the server has marked get their editors. */
  setUp?: (page: ServerPage) => unknown
  /** Runs before the form is sent; false keeps it back. Like `send`, it gets what the button has handed to `save`. */
  check?: (page: ServerPage, ...values: unknown[]) => boolean | Promise<boolean>
  /** How it is sent, when that is not to where the form says. */
  send?: (page: ServerPage, ...values: unknown[]) => Promise<unknown>
  /** Tells of a refusal or a failure, where the form has no message box for it. */
  refused?: (text: string) => void
  /** The server may ask back, with status 1: the question's title, and what a "yes" sends. */
  asks?: { title: string, yes: (page: ServerPage) => Promise<unknown> }
}

const VelServerForm = dialogPart(() => import('./VelServerForm.vue'))

/** Opens a server's form in a dialog. Resolves with the result when it is saved, and with nothing when the user leaves. */
export const openServerForm = (form: ServerForm, size: 'medium' | 'large' = 'medium') =>
  openModal<FormResult>(VelServerForm, { ...form }, { mustAnswer: true, closeicon: true, size })
