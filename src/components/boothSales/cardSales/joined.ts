/** The texts of a booth that are there, with these words between them. */
export const joined = (between: string, ...texts: (string | null | undefined)[]) => texts.filter(Boolean).join(between)
