/*
 * Tests the counting in `CookieCounts` by itself, then the card that shows it. The first group
 * passes its own products to `list()` and follows packages through units, typing, clearing and
 * prices. The second mounts `VelCookieCard` with products from the practice server, where Trail
 * Mints cost $6.00 instead of the $5.10 used here, and checks that what is clicked or typed
 * reaches the model.
 */
import { mount } from '@vue/test-utils'
import { reactive } from 'vue'
import { describe, expect, test } from 'vitest'
import { allAnswered, usePractice } from '@practice/testing/usePractice'
import { CookieCounts, type CookieLine } from './CookieCounts'
import VelCookieCard from './VelCookieCard.vue'

/**
 * The id is a text while the order lines below have numbers; rows and lines are matched by numeric
 * value.
 */
const mints = { id: '1', name: 'Trail Mints', unitCost: 5.1, packagesPerCase: 12 }
/**
 * `list()` doesn't look at `isVisible` itself. Only the `isOffered` function passed to it can
 * leave a product out.
 */
const pies = { id: '2', name: 'Pies', unitCost: 5, packagesPerCase: 8, isVisible: false }

describe('counts', () => {
  const held = [{ id: 1, quantity: 27, boothQuantity: 3 }]

  test.each([
    // unit, boxes of 27 packages, box that the user fills with 3, packages and price then
    ['PACKAGES', { cases: 0, packages: 27 }, 'packages', 3, 15.3],
    ['CASES', { cases: 2, packages: 0 }, 'cases', 36, 183.6],
    ['CASES_PACKAGES', { cases: 2, packages: 3 }, 'cases', 39, 198.9],
  ] as const)('in %s', (unit, boxes, box, packages, price) => {
    const counts = new CookieCounts(held)
    counts.list([mints], 'PACKAGES')
    // A change of unit builds the row anew from the order's lines, so the packages must survive it
    // even where whole cases can't show them.
    counts.list([mints], unit)
    const row = counts.rows[0]!
    expect(row).toMatchObject({ quantity: 27, boothQuantity: 3, quantityCounts: boxes })
    // 27 packages at $5.10, in each unit: in CASES the boxes show only 24 of them, but the 3 loose
    // ones are still priced.
    expect(counts.total.price).toBe(137.7)

    // Typing replaces the column by what its boxes say. In CASES 3 becomes 36 packages and the
    // loose ones are gone; with packages shown beside the cases it becomes 39.
    counts.enter(row, 'quantity', box, 3)
    expect(counts.lines()).toEqual([{ id: '1', quantity: packages, boothQuantity: 3 }])
    expect([counts.total.price, counts.boothTotal.price]).toEqual([price, 15.3])
  })

  test('what the card does not list goes back as it came, also when the user clears the card', () => {
    const counts = new CookieCounts([...held, { id: 77, quantity: 4 }])
    // Before the first `list()` there are no rows, and each stored line counts as unlisted.
    expect(counts.lines()).toHaveLength(2)
    counts.list([mints, pies], 'CASES', (_, hasPackages) => hasPackages)
    expect(counts.rows.map(row => row.name)).toEqual(['Trail Mints'])
    counts.clear()
    expect(counts.lines()).toEqual([{ id: '1', quantity: 0, boothQuantity: 0 }, { id: 77, quantity: 4, boothQuantity: 0 }])
  })

  test('a row in which somebody may be typing stays as it is when more products come', () => {
    const counts = new CookieCounts(held)
    counts.list([mints], 'CASES_PACKAGES')
    // 2 cases and 15 packages make 39. Split again that would be 3 cases and 3 packages, which
    // would change the boxes under the user's hands.
    counts.enter(counts.rows[0]!, 'quantity', 'packages', 15)
    counts.list([{ ...mints }, pies], 'CASES_PACKAGES')
    expect(counts.rows).toMatchObject([{ quantity: 39, quantityCounts: { cases: 2, packages: 15 } }, { name: 'Pies' }])
  })

  test('unknown products stay as they are, and keep their part of the amount to the cent', () => {
    // Of the stored $22.10 the mints take $5.10, so products 8 and 9 together are worth the
    // remaining $17.00.
    const counts = new CookieCounts([{ id: 1, quantity: 1 }, { id: 8, quantity: 1 }, { id: 9, quantity: 2 }], 22.1)
    const unknown = [8, 9].map(id => ({ id, name: '', unitCost: 0, packagesPerCase: 12, isUnknown: true }))
    counts.list([mints, ...unknown], 'PACKAGES')
    expect(counts.total).toMatchObject({ packages: 4, price: 22.1 })
    counts.clear()
    // Clearing skips unknown rows. Their value is worked out from the stored lines, not from the
    // rows, so it stays $17.00 when the mints go to 0.
    expect(counts.total).toMatchObject({ packages: 3, price: 17 })
  })
})

describe('card', () => {
  const server = usePractice()

  async function show(lines: CookieLine[], props = {}) {
    await server.signInAs('troop')
    const model = reactive(new CookieCounts(lines))
    const card = mount(VelCookieCard, { props: { model, ...props } })
    await allAnswered()
    return { card, model, names: () => model.rows.map(row => row.name) }
  }

  test('a part of a case can be set to 0, and hidden booth packages have no value', async () => {
    const { card, model } = await show([{ id: 1, quantity: 3 }, { id: 2, quantity: 5, boothQuantity: 4 }], { measureBy: 'CASES' })
    // 3 packages show as 0 cases, yet one less must still take them away.
    await card.get('[aria-label="One less Trail Mints Cases"]').trigger('click')
    // The 5 packages of the second product at $6.00; its 4 booth packages would make it $54.00.
    expect(card.get('tfoot .value').text()).toBe('$30.00')
    const box = card.findAll('input')[1]!
    await box.trigger('focus')
    await box.setValue('0')
    expect(model.rows.slice(0, 2)).toMatchObject([{ quantity: 0 }, { quantity: 0 }])
  })

  test('a number that is typed on a picture goes to the count beside it', async () => {
    const { card } = await show([], { onMoreInfo: () => {} })
    // An element can have the focus only while it is in the document.
    document.body.append(card.element)
    await card.get('.picture').trigger('keydown', { key: '3' })
    expect(document.activeElement).toBe(card.get('input').element)
  })

  test('lists the products of the flow, and others that the order has packages of', async () => {
    const restock = await show([{ id: 8, quantity: 2 }, { id: 9, quantity: 1 }], { flowType: 'restock' })
    expect(restock.names()).toContain('Golden Fields')
    expect(restock.names()).not.toContain('Cookie Share')
    // Product 9 gets no row in this flow, but its line is kept and `lines()` still returns it.
    expect(restock.model.unlisted).toMatchObject([{ id: 9, quantity: 1 }])
    expect((await show([], { flowType: 'restock' })).names()).not.toContain('Golden Fields')
    expect((await show([], { flowType: 'online' })).names()).toContain('Cookie Share')
  })

  test('lists, counts and clears a product of the order that has left the sale', async () => {
    const { card, model, names } = await show([{ id: 1, quantity: 1 }, { id: 7, boothQuantity: 2 }], { showBooths: true })
    await expect.poll(names).toContain('Oatmeal Ramblers')
    // One package and two booth packages at $6.00: with `showBooths` the booth column counts too.
    expect(card.get('tfoot .value').text()).toBe('$18.00')
    await card.get('.clear').trigger('click')
    expect(model.isEmpty).toBe(true)
  })

  test('writes into the order that it shows now, in the unit that it is told', async () => {
    const { card, model } = await show([{ id: 1, quantity: 27 }], { measureBy: 'CASES' })
    const next = reactive(new CookieCounts([{ id: 1, quantity: 30 }]))
    await card.setProps({ model: next, measureBy: 'cases_packages' })
    const [cases, packages] = card.findAll('input')
    // 30 packages are 2 cases and 6 packages. The unit is also understood in small letters.
    expect([cases!.element.value, packages!.element.value]).toEqual(['2', '6'])

    await packages!.setValue('7')
    await card.get('[aria-label="One more Trail Mints Cases"]').trigger('click')
    // 2 cases and 7 packages, then one case more: 3 times 12 plus 7.
    expect(next.rows[0]!.quantity).toBe(43)
    expect(card.get('tfoot').text()).toContain('$258.00')
    expect(model.rows[0]!.quantity).toBe(27)
    // Neither the other order nor the other unit makes the card ask for the products again.
    expect(server.requests).toHaveLength(1)

    await card.setProps({ readonly: true })
    expect(card.findAll('button')).toHaveLength(0)
  })

  test('keeps the order when the products do not arrive, and asks again', async () => {
    server.practice.failNext('/webapi/api/me/cookies', 500)
    const { card, model } = await show([{ id: 1, quantity: 27 }])
    // Without products there are no rows, so the order is still whole in `unlisted`.
    expect(model.lines()).toEqual([{ id: 1, quantity: 27, boothQuantity: 0 }])
    await card.get('[role=alert] button').trigger('click')
    await allAnswered()
    expect(model.rows[0]).toMatchObject({ name: 'Trail Mints', quantity: 27 })
  })
})
