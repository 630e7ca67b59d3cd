import { mount, type ComponentMountingOptions } from '@vue/test-utils'
import { type Component, nextTick } from 'vue'
import { expect, onTestFinished } from 'vitest'
import App from '@/app/App.vue'
import publicFeatures from '@/app/publicFeatures'
import signedInFeatures from '@/app/signedInFeatures'
import { createState } from '@/app/state'
import { dialogs } from '@/platform/dialogs'
import { toastAbort } from '@/platform/messages'
import { eventually, unanswered } from './usePractice'

/**
 * Opens the whole app at an address, without a browser. With the words below, a test then tells what the user does:
 * `await openScreen('/orders/transfer/')`, `await fill('Notes', 'Two boxes')`, `await press('Save')`, `await sees('Saved')`.
 */
export async function openScreen(address: string) {
  window.location.hash = address
  // What travelled beside the last address is gone, as after loading the page.
  window.history.replaceState(null, '')
  const router = createState([...publicFeatures, ...signedInFeatures])
  const app = show(App, { global: { plugins: [router] } })
  window.location.reload = () => {
    app.unmount()
    void openScreen(window.location.hash)
  }
  await router.isReady()
  await nextTick()
}

/** Puts a single component on the page. */
export function show<T extends Component>(component: T, options: ComponentMountingOptions<T> = {}) {
  const wrapper = mount(component, { attachTo: document.body, ...options } as ComponentMountingOptions<Component>)
  onTestFinished(() => {
    wrapper.unmount()
    // Else the next test would read this one's "successfully saved" as its own.
    toastAbort()
    dialogs.length = 0
  })
  return wrapper
}

/** As it is before any test replaces it. */
const later = setTimeout

/** Presses the button, link, box or choice with this name, as soon as it is there and can be pressed. */
export async function press(name: string, within?: Element) {
  const target = await eventually(() => find(name, 'button, a, summary, [role], input:not([type=text])', within))
  target.click()
  // What the test does next belongs to no press.
  await new Promise(resolve => later(resolve))
}

/** Types into the field with this label, or chooses the option with this text. */
export async function fill(label: string, text: string) {
  const { field, value } = await eventually(() => {
    const field = find(label, 'input, textarea, select') as HTMLInputElement | HTMLSelectElement
    return { field, value: field instanceof HTMLSelectElement ? valueOf(text, [...field.options]) : text }
  })
  field.value = value
  field.dispatchEvent(new Event('input', { bubbles: true }))
  field.dispatchEvent(new Event('change', { bubbles: true }))
  await nextTick()
}

function valueOf(text: string, options: HTMLOptionElement[]) {
  const option = options.find(option => option.text.trim() === text) ?? options.find(({ value }) => value === text)
  return option?.value ?? expect.fail(`"${text}" is not offered, only: ${options.map(option => option.text).join(', ')}`)
}

/** The row or card of a list, or whatever else `selector` finds, that holds this text: `press('Edit', await rowWith('Robins'))`. */
export const rowWith = (text: string, selector = 'tr, .gridCard') => eventually(() =>
  [...document.querySelectorAll(selector)].find(row => row.textContent.includes(text)) ?? expect.fail(`No row holds "${text}"`))

/** Types into the search box and presses its button. */
export async function searchFor(text: string) {
  await fill('Search', text)
  document.querySelector<HTMLElement>('button[aria-label=Search]')!.click()
  await nextTick()
}

/** Chooses from the menu of a list's row. */
export async function chooseInRow(rowText: string, entry: string) {
  const row = await rowWith(rowText)
  openPopover(row.querySelector('[popover]')!)
  await press(entry, row)
}

/** Chooses from what the button with this name opens. */
export async function chooseInMenu(name: string, entry: string) {
  const opener = await eventually(() => find(name, '[popovertarget]'))
  const menu = document.getElementById(opener.getAttribute('popovertarget')!)!
  openPopover(menu)
  await press(entry, menu)
}

/** Without a browser, a popover has to be told that it opens. */
export function openPopover(popover: Element) {
  Object.assign(popover, { hidePopover() {} })
  popover.dispatchEvent(Object.assign(new Event('beforetoggle'), { newState: 'open' }))
}

/** Waits until the user can read this. */
export const sees = (text: string | RegExp) => eventually(() => expect(visibleText()).toMatch(text))
export const seesNoMore = (text: string | RegExp) => eventually(() => expect(visibleText()).not.toMatch(text))

/** Whether the browser would ask before it leaves the page. */
export const asksAtUnload = () => !window.dispatchEvent(new Event('beforeunload', { cancelable: true }))

/** The user is patient. For one who is quicker than the server, a test holds the answer back. */
function find(name: string, selector: string, within?: Element): HTMLElement {
  const dialog = [...document.querySelectorAll<HTMLElement>('dialog[open]')].at(-1)
  if (dialogs.length && !dialog) throw new Error(`"${name}" has to wait for a dialog that is opening`)
  if (unanswered.size) throw new Error(`"${name}" has to wait for the server`)
  const all = [...(within ?? dialog ?? document.body).querySelectorAll<HTMLElement>(selector)]
    .filter(element => isVisible(element) && !element.matches(':disabled, [aria-disabled=true]'))
  const found = all.find(element => nameOf(element) === name) ?? all.find(element => nameOf(element).includes(name))
  if (!found) throw new Error(`There is no "${name}" here, only: ${all.map(nameOf).filter(Boolean).join(', ')}`)
  return found
}

/** What a control is called, for the eye and for a screen reader. */
function nameOf(element: HTMLElement): string {
  const labels = 'labels' in element ? [...(element as HTMLInputElement).labels ?? []] : []
  const texts = labels.length ? labels.map(label => label.textContent) : [element.textContent]
  return (element.getAttribute('aria-label') ?? (texts.join(' ').trim() || element.getAttribute('placeholder') || element.title))
    .replace(/\s+/g, ' ')
}

function isVisible(element: Element): boolean {
  for (let at: Element | null = element; at; at = at.parentElement) {
    if (at.hasAttribute('hidden') || (at as HTMLElement).style?.display === 'none') return false
    if (at instanceof HTMLDialogElement && !at.open) return false
  }
  return true
}

function visibleText(element: Element = document.body): string {
  const parts = [...element.childNodes].map((node) => {
    if (node instanceof Text) return node.data
    return node instanceof HTMLElement && isVisible(node) ? visibleText(node) : ''
  })
  return parts.join(' ').replace(/\s+/g, ' ')
}
