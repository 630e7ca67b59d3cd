import DOMPurify from 'dompurify'

const purify = DOMPurify(window)

const likeCall = /^\s*[\w$.]+\(.*\)\s*;?\s*$/s

/** What stands here is shown or sent, and may come from anybody. */
const wordings = new Set(['value', 'title', 'alt', 'placeholder', 'label'])

/** When a part shows, and whose options a control takes, stay behind as texts for the screen to read. */
function keepBinding(element: Element, name: string, value: string) {
  if (/-(show|if)$/.test(name)) element.setAttribute('data-shown-if', value)
  else if (name.endsWith('-hide')) element.setAttribute('data-hidden-if', value)
  else if (!wordings.has(name) && /^\w+Options$/.test(value)) element.setAttribute('data-options', value)
}

purify.addHook('beforeSanitizeAttributes', (element) => {
  // It runs for texts too, and for a form whose field has taken this name.
  if (!(element.attributes instanceof NamedNodeMap)) return
  const calls = [...element.attributes].filter(({ name, value }) => !wordings.has(name) && likeCall.test(value))
  if (calls.length) element.setAttribute('data-call', calls.map(({ value }) => value.replace(/\s*[\r\n]\s*/g, ' ')).join('\n'))
  for (const { name, value } of [...element.attributes]) keepBinding(element, name, value)
  if (/display\s*:\s*none/i.test(element.getAttribute('style') ?? '')) element.setAttribute('hidden', '')
})

purify.addHook('uponSanitizeAttribute', (element, attribute) => {
  // The name of a field is sent; that of anything else would hide a part of the document from scripts.
  if (attribute.attrName === 'name' && !element.matches('input, select, textarea, button')) attribute.keepAttr = false
})

/**
 * A page that the server makes, as nodes that do nothing by themselves: without scripts, handlers and styles.
 * What reads like a call stays behind in "data-call", one a line.
 */
export const cleanMarkup = (markup: string) => purify.sanitize(markup, {
  RETURN_DOM_FRAGMENT: true,
  USE_PROFILES: { html: true },
  FORBID_TAGS: ['style', 'dialog', 'map', 'area'],
  FORBID_ATTR: ['style', 'popover', 'srcset'],
  // How a station's schedule marks its days, hours and breaks.
  ADD_ATTR: ['dow', 'hrdow', 'brkdow', 'brk', 'end'],
  // The nodes are never made text again, and these two would take away what users wrote: "a --> b", a field named "id".
  SAFE_FOR_XML: false,
  SANITIZE_DOM: false,
}) ?? document.createDocumentFragment()
