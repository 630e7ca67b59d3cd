/** A missing figure counts as nothing. */
export const sum = (figures: (number | null | undefined)[]) =>
  figures.reduce<number>((total, figure) => total + (figure ?? 0), 0)
