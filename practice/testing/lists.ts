import { press, rowWith } from './screen'

/** Of a row with details, a text finds the line within them. */
const innermost = 'tbody tr:not(:has(tr))'

export const pressInRow = async (text: string, name: string) => press(name, await rowWith(text, innermost))

/** The names of a row's icons. */
export const iconsOf = async (text: string) =>
  [...(await rowWith(text, innermost)).querySelectorAll('.gridActions button')].map(icon => icon.getAttribute('aria-label'))
