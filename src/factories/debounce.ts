/** Runs the work once its function has not been called for a while; 0 counts as a second. */
export function debounce(callback: () => void, interval = 0) {
  let pending: ReturnType<typeof setTimeout> | undefined
  return () => {
    clearTimeout(pending)
    pending = setTimeout(callback, interval || 1000)
  }
}
