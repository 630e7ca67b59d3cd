import DOMPurify from 'dompurify'

const purify = DOMPurify(window)

/** What others wrote, or what is pasted, as formatted text only: nothing that acts, and no field that a form would send. */
export const cleanRichText = (markup: string) => purify.sanitize(markup, {
  RETURN_DOM_FRAGMENT: true,
  ALLOWED_TAGS: [
    'p', 'div', 'span', 'br', 'hr', 'h1', 'h2', 'h3', 'h4', 'blockquote', 'pre', 'ul', 'ol', 'li',
    'b', 'strong', 'i', 'em', 'u', 's', 'sub', 'sup', 'a', 'img', 'table', 'thead', 'tbody', 'tr', 'th', 'td',
  ],
  ALLOWED_ATTR: ['href', 'src', 'alt', 'colspan', 'rowspan'],
  ALLOW_DATA_ATTR: false,
  ALLOW_ARIA_ATTR: false,
}) ?? document.createDocumentFragment()
