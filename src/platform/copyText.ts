/** Puts a text into the clipboard; false when the browser or its user doesn't let us. */
export const copyText = (text: string): Promise<boolean> =>
  // Web views may have no clipboard of their own.
  navigator.clipboard
    ? navigator.clipboard.writeText(text).then(() => true, () => copyByCommand(text))
    : Promise.resolve(copyByCommand(text))

function copyByCommand(text: string) {
  const area = document.createElement('textarea')
  area.value = text
  // In view, so that the page doesn't scroll, and inside the open dialog: the page behind it can't be selected.
  area.style.position = 'fixed'
  const place = [...document.querySelectorAll('dialog[open]')].at(-1) ?? document.body
  place.append(area)
  area.select()
  const isCopied = document.execCommand('copy')
  area.remove()
  return isCopied
}
