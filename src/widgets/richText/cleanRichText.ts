import DOMPurify from 'dompurify'

/** They say how text looks. None of them can move it over the page or fetch anything. */
const textStyles = [
  'color', 'background-color', 'text-align', 'text-decoration-line', 'font-family', 'font-size', 'font-style', 'font-weight',
]

const purify = DOMPurify(window)
purify.addHook('afterSanitizeAttributes', (element) => {
  if (!(element instanceof HTMLElement) || !element.hasAttribute('style')) return
  const kept = textStyles.map(name => [name, element.style.getPropertyValue(name)] as const)
  element.removeAttribute('style')
  for (const [name, value] of kept) if (value) element.style.setProperty(name, value)
})

/** What others wrote, or what is pasted, as formatted text only: nothing that acts, and no field that a form would send. */
export const cleanRichText = (markup: string) => purify.sanitize(markup, {
  RETURN_DOM_FRAGMENT: true,
  ALLOWED_TAGS: [
    'p', 'div', 'span', 'br', 'hr', 'h1', 'h2', 'h3', 'h4', 'h5', 'h6', 'blockquote', 'pre', 'code', 'center',
    'b', 'strong', 'i', 'em', 'u', 's', 'strike', 'del', 'ins', 'mark', 'small', 'sub', 'sup', 'font', 'a', 'img',
    'ul', 'ol', 'li', 'dl', 'dt', 'dd', 'table', 'caption', 'thead', 'tbody', 'tfoot', 'tr', 'th', 'td',
  ],
  ALLOWED_ATTR: [
    'href', 'src', 'alt', 'width', 'height', 'colspan', 'rowspan', 'start', 'style',
    // How older editors wrote the same styles.
    'color', 'face', 'size', 'align', 'border',
  ],
  ALLOW_DATA_ATTR: false,
  ALLOW_ARIA_ATTR: false,
}) ?? document.createDocumentFragment()
