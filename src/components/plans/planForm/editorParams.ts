import { state, type Params } from '@/app/state'
import { store, stored } from '@/services/session/storage'

const keptNames = {
  proceedPlanPage: ['typeId', 'default', 'id'],
  recognitionPlanPage: ['planTypeId', 'proceedPlanId', 'id'],
}
type EditorPage = keyof typeof keptNames

/** An editor's route parameters. Most travel beside the address, so they are kept for a reload of the page. */
export function editorParams(page: EditorPage): Params & { previousState: string } {
  const given = Object.fromEntries(keptNames[page].map(name => [name, state.params[name]]))
  const isGiven = Object.values(given).some(Boolean)
  if (isGiven) store(page, given)
  return { ...(isGiven ? given : stored<Params>(page)), previousState: String(state.params.previousState ?? 'manage-plans') }
}

/** Before an editor is opened afresh. */
export const forgetEditorParams = (page: EditorPage) => store(page, null)
