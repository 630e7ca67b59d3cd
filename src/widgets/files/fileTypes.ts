/** What a device reports for files whose name doesn't tell their type, as those of some cameras. */
const reported: Record<string, string> = {
  jpg: 'image/jpeg', jpeg: 'image/jpeg', png: 'image/png', gif: 'image/gif', heic: 'image/heic', pdf: 'application/pdf',
}

/** Extensions as they may be given, one or several, with or without the dot: ["PDF", ".docx"] → ["pdf", "docx"] */
export const extensionsOf = (types: string | string[] = []) =>
  [types].flat().map(type => type.replace(/^\./, '').toLowerCase()).filter(Boolean)

/** The extensions as a file input takes them. */
export const acceptOf = (types?: string | string[]) => extensionsOf(types).map(type => `.${type}`).join(',') || undefined

/** "Booth 3.PDF" → "pdf"; a name without an extension as a whole */
export const extensionOf = (name: string) => name.slice(name.lastIndexOf('.') + 1).toLowerCase()

/** Without `types` every file is admitted. */
export function isAdmitted({ name, type }: File, types?: string | string[]) {
  const admitted = extensionsOf(types)
  return !admitted.length || admitted.includes(extensionOf(name))
    || (!name.includes('.') && admitted.some(known => reported[known] === type))
}
