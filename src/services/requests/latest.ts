/**
 * Wraps a request so that only the answer to its newest call counts: earlier calls never settle, so what waits
 * for them simply doesn't go on. `cancel()` drops the answer that is still on its way.
 */
export function latest<Args extends unknown[], T>(request: (...args: Args) => Promise<T>) {
  let newest = 0
  const call = (...args: Args) => new Promise<T>((resolve, reject) => {
    const ticket = ++newest
    request(...args).then(
      (answer) => { if (ticket === newest) resolve(answer) },
      (failure: unknown) => { if (ticket === newest) reject(failure as Error) },
    )
  })
  return Object.assign(call, { cancel: () => { newest++ } })
}
