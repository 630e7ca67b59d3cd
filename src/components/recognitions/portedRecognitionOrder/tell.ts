import { alert } from '@/platform/dialogs'

/** What the older order screens say in a dialog. Nobody waits for it. */
export const tell = (text: string) => { void alert('Recognition Orders', text) }
