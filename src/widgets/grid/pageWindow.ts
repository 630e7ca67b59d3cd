/** The page numbers, from 0, that a pager offers around the current page. */
export function pageWindow(page: number, pages: number, limit = 5): number[] {
  const length = Math.min(pages, limit)
  const first = page > pages - length - 1 ? pages - length : page < length ? 0 : page - Math.floor(length / 2)
  return Array.from({ length }, (_, i) => first + i)
}
