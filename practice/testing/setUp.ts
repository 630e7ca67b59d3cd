import { HTMLSelectElement, PropertySymbol, type HTMLOptionElement } from 'happy-dom'

/**
 * Unit tests run page and practice server in one process. The page's kind of answer drops cookies, which the
 * server has to set.
 */
const PageResponse = globalThis.Response

globalThis.Response = class extends PageResponse {
  constructor(body?: BodyInit | null, init?: ResponseInit) {
    super(body, init)
    const cookie = new Headers(init?.headers).get('set-cookie')
    if (cookie) this.headers.set('set-cookie', cookie)
  }
}

/** The cleaner of markup asks `Node` itself for a node's name, which here only each kind of node knows. */
Object.defineProperty(Node.prototype, 'nodeName', {
  get(this: Node) {
    if (this instanceof Element) return this.tagName
    return { [Node.TEXT_NODE]: '#text', [Node.COMMENT_NODE]: '#comment' }[this.nodeType] ?? '#document-fragment'
  },
})

/** Of a select that arrives with an option marked `selected`, happy-dom would always choose the second. */
const select = HTMLSelectElement.prototype
const choose = select[PropertySymbol.updateSelectedness]
select[PropertySymbol.updateSelectedness] = function (option?: HTMLOptionElement | null) {
  const marked = option || this.multiple ? [] : [...this.querySelectorAll('option')].filter(({ selected }) => selected)
  choose.call(this, marked.length > 1 ? marked.at(-1) : option)
}

// Vue keeps an event from a listener that was added in the same millisecond. No finger is that quick, but a test is.
for (const type of ['click', 'input', 'change', 'keydown', 'submit']) {
  window.addEventListener(type, event => Object.assign(event, { _vts: Date.now() + 1 }), true)
}
