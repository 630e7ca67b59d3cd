/*
 * Covers what happens to entered values when the entry they belong to changes: `PerChoice` swaps
 * them, `FilledIn` withdraws them, and `LookUp` does so around an answer that may come late. The
 * later tests check which text is selected in a box after a look-up has filled it, since selected
 * text is replaced by the next key and a bare caret adds to it. They work on real inputs in
 * `document.body`, and each sets its own markup first.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { FilledIn } from './FilledIn'
import { LookUp } from './LookUp'
import { PerChoice } from './PerChoice'

test('each choice finds again what was entered under it', () => {
  const codes = new PerChoice<string>(1)
  // Each call stores the text under the choice being left and returns what the new one holds.
  // Leaving 1 stores "S, M, L" and finds nothing under 2; turning to '1' finds it again, so the
  // number 1 and the string '1' are the same choice.
  expect([codes.turnTo(2, 'S, M, L'), codes.turnTo('1', '36-38'), codes.turnTo(2, 'S, M')]).toEqual([undefined, 'S, M, L', '36-38'])
})

test('what was filled in is taken back, and what was changed since stays', () => {
  const customer = { name: '', street: 'Elm Street 4', phone: '' }
  const known = new FilledIn()
  known.fill(customer, { name: 'Ann' })
  // A second fill over the first must not make "Ann" the value to return to: taking back leads to
  // the empty name from before both.
  known.fill(customer, { name: 'Anna', street: 'Oak Road 1', phone: '5550100' })
  customer.phone = '5550177'
  known.takeBack()
  expect(customer).toEqual({ name: '', street: 'Elm Street 4', phone: '5550177' })
  // The first `takeBack` has settled the name, so the same "Anna" entered afterwards counts as the
  // user's own and stays.
  customer.name = 'Anna'
  known.takeBack()
  expect(customer.name).toBe('Anna')
})

test('what is known under an entry goes with it, and is back as it stood when she returns to it', async () => {
  const customer = { name: '', phone: '' }
  // Keeps the resolver of each look-up, so the test decides when and in which order the answers
  // arrive.
  const answers: Record<string, (found?: typeof customer) => void> = {}
  const known = new LookUp('', entry => new Promise<typeof customer | undefined>((resolve) => { answers[entry] = resolve }), '')
  const enter = (entry: string) => known.turnTo(entry, found => found && known.fill(customer, found))
  const ann = enter('ann@')
  answers['ann@']!({ name: 'Ann', phone: '5550100' })
  await ann
  customer.phone = '5550177'
  const bob = enter('bob@')
  // Ann's name goes as soon as the entry changes, before Bob's answer is there. The phone stays
  // because it was changed after the fill.
  expect(customer).toEqual({ name: '', phone: '5550177' })
  void enter('typo')
  // By now "typo" is the current entry, so this answer comes too late to fill anything.
  answers['bob@']!({ name: 'Bob', phone: '5550122' })
  await bob
  expect(customer.name).toBe('')
  // Nothing resolves a second look-up for this entry, so the await can only end because the first
  // answer was kept.
  await enter('ann@')
  expect(customer).toEqual({ name: 'Ann', phone: '5550177' })
  // Nobody has heard yet who Bob is.
  void enter('bob@')
  answers['bob@']!({ name: 'Bob', phone: '5550122' })
  await enter('bob@')
  expect(customer).toEqual({ name: 'Bob', phone: '5550122' })
  // A save has not waited for Eve.
  const eve = enter('eve@')
  known.giveUp('eve@')
  // The answer still settles the promise, but after `giveUp` it must not fill in the name.
  answers['eve@']!({ name: 'Eve', phone: '5550133' })
  await eve
  expect(customer.name).toBe('')
})

async function selected(box: HTMLInputElement) {
  // Waits for one timer turn, so that a selection made shortly after the focus or click is seen
  // too.
  await new Promise(resolve => setTimeout(resolve))
  return box.value.slice(box.selectionStart!, box.selectionEnd!)
}

function tap(box: HTMLInputElement) {
  box.focus()
  // A click from a script doesn't move the caret, so it is placed after the first letter by hand.
  // A longer selection afterwards was made by the code under test.
  box.setSelectionRange(1, 1)
  box.click()
  return selected(box)
}

test('who types on into boxes that a look-up has filled meanwhile adds nothing to the known names', async () => {
  document.body.innerHTML = '<input><input>'
  const [first, last] = document.querySelectorAll('input')
  const known = new LookUp('', () => Promise.resolve(['Ann', 'Lee']), '')
  first!.focus()
  await known.turnTo('ann@', (names) => { [first!.value, last!.value] = names as [string, string] })
  // The focused box is selected when the answer comes, the other at its first tap. The second tap
  // leaves the caret alone, so the selection is empty.
  expect([await selected(first!), await tap(last!), await tap(last!)]).toEqual(['Ann', 'Lee', ''])
})

test('who has tabbed into a filled box types over what a look-up puts there, or taps and adds to it', async () => {
  document.body.innerHTML = '<input value="Wanda">'
  const name = document.querySelector('input')!
  name.focus()
  name.select()
  await new LookUp('', () => Promise.resolve('Gail'), '').turnTo('gail@', (known) => { name.value = known })
  expect([await selected(name), await tap(name)]).toEqual(['Gail', ''])
})

test('who has paused to read what a look-up has filled in adds to it', async () => {
  vi.useFakeTimers()
  // The other tests wait on real timers and would hang if the fake ones stayed.
  onTestFinished(() => { vi.useRealTimers() })
  document.body.innerHTML = '<input><input>'
  const [street, suite] = document.querySelectorAll('input')
  const known = new LookUp('', () => Promise.resolve(['Elm Street 4', 'B']), '')
  await known.turnTo('ann@', (address) => { [street!.value, suite!.value] = address as [string, string] })
  const selectedAfter = async (box: HTMLInputElement, wait: number) => {
    await vi.advanceTimersByTimeAsync(wait)
    // `click()` sends no mouse events of its own, so the press is played in full.
    document.dispatchEvent(new Event('mousedown'))
    document.dispatchEvent(new Event('mouseup'))
    box.setSelectionRange(1, 1)
    box.click()
    await vi.advanceTimersByTimeAsync(1)
    return box.value.slice(box.selectionStart!, box.selectionEnd!)
  }
  // The waits add up: the suite is tapped about 1.9 seconds after the fill and is still selected,
  // the street about 4 seconds after it and is not.
  expect([await selectedAfter(suite!, 1900), await selectedAfter(street!, 2100)]).toEqual(['B', ''])
})

test('a first letter that is typed at the end of a press is no known name', async () => {
  document.body.innerHTML = '<input>'
  const name = document.querySelector('input')!
  document.dispatchEvent(new Event('mousedown'))
  name.focus()
  await new LookUp('', () => Promise.resolve([]), '').turnTo('new@', () => {})
  // The press began before the look-up and ends after it. If the box were selected now, the next
  // key would replace the "N".
  document.dispatchEvent(new Event('mouseup'))
  name.value = 'N'
  await new Promise(resolve => setTimeout(resolve, 10))
  expect(name.selectionStart).toBe(name.selectionEnd)
})
