/** Wraps a change so that each call waits for the end of the one before, where both would change the same whole. */
export function inTurn<Args extends unknown[], T>(change: (...args: Args) => Promise<T>) {
  let last: Promise<unknown> = Promise.resolve()
  return (...args: Args) => {
    const own = last.then(() => change(...args))
    last = own.catch(() => {})
    return own
  }
}
