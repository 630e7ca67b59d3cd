/** Whether the server has another version of the app by now: the files of this one are gone there. */
export async function isRenewed() {
  const thisVersion = document.querySelector('script[type=module][src]')?.getAttribute('src')
  if (!thisVersion) return false
  const page = await fetch(window.location.pathname, { cache: 'no-store', signal: AbortSignal.timeout(5000) })
    .then(answer => (answer.ok ? answer.text() : ''))
    .catch(() => '')
  return page !== '' && !page.includes(thisVersion)
}
