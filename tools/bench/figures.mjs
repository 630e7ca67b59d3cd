/**
 * Adds up numbers, finds their median, and writes bytes as kilobytes of 1000.
 */
export const sum = numbers => numbers.reduce((total, number) => total + number, 0)
/**
 * An even count gives the upper middle number: 3 for 1, 2, 3, 4.
 */
export const median = numbers => [...numbers].sort((a, b) => a - b)[Math.floor(numbers.length / 2)]
export const kB = bytes => `${(bytes / 1000).toFixed(1)} KB`
