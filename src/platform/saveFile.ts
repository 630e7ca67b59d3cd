/** Hands a file to the browser's downloads. */
export function saveFile(name: string, content: Blob) {
  const address = URL.createObjectURL(content)
  Object.assign(document.createElement('a'), { href: address, download: name }).click()
  // Some browsers read it only after their question where to put it.
  setTimeout(() => URL.revokeObjectURL(address), 60_000)
}
