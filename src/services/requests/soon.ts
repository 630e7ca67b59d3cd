/**
 * For what belongs to the first view, which can do without it: that waits for five seconds at most, as for a part that is
 * `data-late`. `work` itself takes its answer, be it late.
 */
export const soon = <T>(work: Promise<T>): Promise<T | undefined> =>
  Promise.race([work, new Promise<undefined>(resolve => setTimeout(resolve, 5000))])
