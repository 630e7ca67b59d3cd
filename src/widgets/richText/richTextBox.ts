import { h, onScopeDispose, render } from 'vue'

/**
 * Gives a text area of a server's form an editor, which writes every change back into it. Until the editor has loaded,
 * or if it can't be had, the text area itself serves. To be called while the page is set up; it ends with the page.
 */
export function richTextBox(field: HTMLTextAreaElement | null) {
  if (!field) return
  const holder = document.createElement('div')
  // It takes more room than the text area.
  holder.dataset.late = ''
  field.after(holder)
  let isOver = false
  onScopeDispose(() => {
    isOver = true
    render(null, holder)
  })
  import('./RichTextEditor.vue').then(({ default: RichTextEditor }) => {
    delete holder.dataset.late
    if (!isOver) render(h(RichTextEditor, { field }), holder)
  }, () => holder.remove())
}
