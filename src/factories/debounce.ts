/** Runs the work once its function has not been called for a while; 0 counts as a second. `flush` runs at once what is due. */
export function debounce(callback: () => void, interval = 0) {
  let pending: ReturnType<typeof setTimeout> | undefined
  function run() {
    pending = undefined
    callback()
  }
  function later() {
    clearTimeout(pending)
    pending = setTimeout(run, interval || 1000)
  }
  function flush() {
    if (pending === undefined) return
    clearTimeout(pending)
    run()
  }
  return Object.assign(later, { flush })
}
