const files = import.meta.glob<string>('./pictures/*.{svg,png,webp}', { eager: true, query: '?url', import: 'default' })

/** The built-in pictures by name. Only their addresses are here; each loads when it shows. */
export const GLOBAL_IMAGES = {
  images: Object.fromEntries(
    Object.entries(files).map(([file, url]) => [file.replace(/^.*\/|\.\w+$/g, ''), url]),
  ) as Record<string, string>,
}
