/** Minutes after midnight as "HH:mm". */
export const clockOf = (minutes: number) =>
  [Math.floor(minutes / 60), minutes % 60].map(part => String(part).padStart(2, '0')).join(':')
