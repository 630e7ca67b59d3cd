/*
 * Turns places into one flat list of headings and members, using up one grouping per level of
 * recursion until none is left.
 */
import type { Cells, Place } from './Cells'

export interface Group { id: string, caption: string, text: string, count: number, depth: number, open: boolean }

interface Grouping<Row> { caption: string, cells: Cells<Row> }

/** Puts headings between rows that are in order already, and leaves out what is below a folded one. */
export function withGroups<Row>(places: Place[], groupings: Grouping<Row>[], folded: Set<string>, above?: Group): (Place | Group)[] {
  const [grouping, ...deeper] = groupings
  if (!grouping) return places
  const byText = new Map<string, Place[]>()
  for (const place of places) {
    const text = grouping.cells.text(place)
    // `push` gives the new length, at least 1, so a list is set just for a text's first place.
    if (!byText.get(text)?.push(place)) byText.set(text, [place])
  }
  const { caption } = grouping
  return [...byText].flatMap(([text, members]) => {
    // With the parent's id in front, equal texts under different parents fold separately, as in
    // `>State:DE>City:Dover`.
    const id = `${above?.id ?? ''}>${caption}:${text}`
    const group = { id, caption, text, count: members.length, depth: above ? above.depth + 1 : 0, open: !folded.has(id) }
    return [group, ...(group.open ? withGroups(members, deeper, folded, group) : [])]
  })
}
