const windowHeights = /(\d*\.?\d+)[dsl]?vh\b/g

/**
 * Turns a framed page's "vh" into pixels of the app's window. In a frame they count by the frame, and what is as high
 * as its frame and a line more fits into none.
 */
export function pinWindowHeights(page: Document) {
  const inline = [...page.querySelectorAll<HTMLElement>('[style*="vh"]')].map(({ style }) => style)
  for (const style of [...inline, ...[...page.styleSheets].flatMap(stylesOf)]) {
    for (const name of [...style]) {
      const value = style.getPropertyValue(name)
      const pinned = value.replace(windowHeights, (_, percent) => `${percent * window.innerHeight / 100}px`)
      if (pinned !== value && !value.includes('url(')) style.setProperty(name, pinned, style.getPropertyPriority(name))
    }
  }
}

/** A sheet or a rule, as far as it holds styles. */
interface Styled { style?: CSSStyleDeclaration, cssRules?: CSSRuleList, styleSheet?: Styled | null }

function stylesOf(part: Styled): CSSStyleDeclaration[] {
  try {
    const inner = [...(part.styleSheet ?? part).cssRules ?? []].flatMap(rule => stylesOf(rule as Styled))
    return part.style ? [part.style, ...inner] : inner
  } catch {
    // A sheet of another origin can't be read.
    return []
  }
}
