/* Stands in for the social network's script: its share dialog shows what would be posted. */
(() => {
  // The page's script calls `ui` with what to share and a function for the reply.
  window.FB = {
    init() {},
    ui({ href, quote = '', hashtag = '' }, answer) {
      const dialog = document.createElement('dialog')
      dialog.style = 'width: min(90vw, 440px); padding: 24px; border: 0; border-radius: 12px'
      // An empty quote or hashtag is dropped here, so it leaves no blank paragraph in the dialog.
      const lines = ['Share on the practice network', quote, hashtag, href].filter(Boolean)
      dialog.append(...lines.map(text => Object.assign(document.createElement('p'), {
        textContent: text,
        style: 'margin-bottom: 12px; overflow-wrap: anywhere',
      })))
      const close = Object.assign(document.createElement('button'), { textContent: 'Post', onclick: () => dialog.close() })
      dialog.append(close)
      // Escape closes a modal dialog just as the button does, so removal and reply hang on the
      // close event and not on the click.
      dialog.onclose = () => {
        dialog.remove()
        answer()
      }
      document.body.append(dialog)
      dialog.showModal()
    },
  }
  window.fbAsyncInit?.()
})()
