/*
 * Offers the item catalogue to the older administration: JSON lists and actions, and an HTML form
 * for creating and editing an item. It works on the same council state as the newer item routes
 * and goes through the same catalogue functions. An edit goes out through `page` and comes back to
 * the save route, where `readForm` lays the posted fields over the stored item before `saveItem`
 * takes them. A refused save is answered with messages for the form instead of being thrown.
 */
import { html } from 'hono/html'
import type { PortedRecognitionItemRow } from '@/components/recognitions/recognitionItemManagement/recognitionItemService'
import type { ErrorReply } from '@/services/requests/baseRequester'
import { staff } from '../council/staff'
import { isInAPlan } from '../plans/troopPlans'
import { acting, found, Refusal } from '../server/guard'
import { done, formField, refused } from '../server/ported'
import type { Subject } from '../server/subject'
import { chooseItems, deleteItem, isLocked, mayChange, saveItem } from './catalogue'
import { chosenItems, sizeNames, type Item } from './itemRecords'

/**
 * `place` is the index that `map` passes, so the sequence counts within the list at hand: one item
 * can have different numbers in the full and the selected list.
 */
const rowOf = (item: Item, place: number): PortedRecognitionItemRow => ({
  RecognitionItemID: item.id,
  Name: item.item_name,
  ItemCode: item.item_code,
  Description: item.notes ?? '',
  Price: item.price || 0,
  Cumulative: item.is_cumulative,
  VELItem: Boolean(item.is_vel_item),
  Sequence: place + 1,
})

/** The same catalogue at the addresses of the older administration. */
export const routes: Subject = (app, council) => {
  const items = '/ported/recognitionitem'
  const all = () => [...council.recognitionItems.values()]
  const byId = (id: unknown) => found(council.recognitionItems.get(Number(id)))

  // Has to be registered before the routes below, as Hono runs handlers in that order. It makes
  // the staff check for them all, so they call `acting(c)` just to get the role.
  app.use(`${items}/*`, async (c, next) => {
    acting(c, ...staff)
    await next()
  })

  app.get(`${items}/getRecognitionItems`, c => c.json(all().map(rowOf)))
  app.get(`${items}/GetSelectedRecognitionItems`, c => c.json(chosenItems(council).map(rowOf)))
  // The council's own items are listed here too when they are not chosen, unlike at the newer
  // address, which shows the maker's alone.
  app.get(`${items}/GetAvailableRecognitionItems`, c =>
    c.json(all().filter(({ id }) => !council.chosenItems.includes(id)).map(rowOf)))

  app.post(`${items}/updateselecteditems`, async (c) => {
    // The sent ids stand for the whole selection. Nothing has to be added for the council's own
    // items, because the selected list above includes them.
    chooseItems(council, await c.req.json())
    return c.json(done('The selected items have been updated.'))
  })

  app.post(`${items}/deleteselecteditems`, async (c) => {
    const ids = await c.req.json<number[]>()
    // Takes the items out of the selection only, with the rest in their old order; they stay in
    // the catalogue and show up among the available ones.
    chooseItems(council, council.chosenItems.filter(id => !ids.includes(id)))
    return c.json(done('The item has been removed.'))
  })

  app.post(`${items}/delete`, (c) => {
    const item = mayChange(acting(c), byId(c.req.query('id')))
    // An item in a plan is answered with a message, and the route ends before anything is deleted.
    if (isInAPlan(council, item.id)) return c.json(refused({ Message: `${item.item_name} is part of a recognition plan.` }))
    deleteItem(council, acting(c), item)
    return c.json(done(`${item.item_name} has been deleted.`))
  })

  app.get(`${items}/create`, c => c.html(page(true)))
  app.get(`${items}/edit`, (c) => {
    const item = byId(c.req.query('id'))
    return c.html(page(!isLocked(acting(c), item), item))
  })

  app.post(`${items}/save`, async (c) => {
    const form = await c.req.parseBody() as Record<string, string | undefined>
    // Without an id the form is for a new item, and `saveItem` gets no stored one to change.
    const known = form.RecognitionItemID ? byId(form.RecognitionItemID) : undefined
    // A copy, because it is put back after the save: the same array would carry along whatever the
    // save had added to it.
    const selection = [...council.chosenItems]
    try {
      const item = saveItem(council, acting(c), readForm(form, known), known)
      // `readForm` does not pass on the posted `Active`, so it is set here, after the save. For a
      // locked item that field is hidden from the user and its value is ignored.
      if (!isLocked(acting(c), item)) item.is_active = isYes(form.Active)
      // Here a new item waits among the available ones until it is selected.
      council.chosenItems = selection
      return c.json(done(`${item.item_name} has been saved.`))
    } catch (refusal) {
      // Only refusals become messages; any other error goes on to the caller. Of the two lists
      // that a refusal may carry, `errors` is used first.
      if (!(refusal instanceof Refusal)) throw refusal
      const { errors, validation_errors } = refusal.body as ErrorReply
      return c.json(refused(...(errors ?? validation_errors ?? []).map(({ message }) => ({ Message: message }))))
    }
  })
}

const isYes = (text?: string) => text?.toLowerCase() === 'true'
/**
 * Looks for the size's type, not its position in the item's list, since an item may have just some
 * sizes. Socks start at type 4, so place 3 finds their first entry and place 0 finds nothing.
 */
const sizeOf = (item: Item | undefined, place: number) => item?.reward?.sizes?.find(size => size.type_id === place + 1)

function readForm(form: Record<string, string | undefined>, known?: Item) {
  // Each named size starts from the stored one, which keeps its id and price, and takes the posted
  // code. Clearing a code therefore removes that size from the item.
  const sizes = sizeNames
    .map((_name, place) => ({ ...sizeOf(known, place), type_id: place + 1, sku_code: form[`Size${place + 1}`] ?? '' }))
    .filter(size => size.sku_code)
  // The order of the spread matters: type 1 is only the default for new items, the stored item
  // keeps what the form does not show, and the posted fields win over both. A price that is empty,
  // zero or not a number becomes null.
  return {
    type_id: 1,
    ...known,
    item_name: form.Name ?? '',
    item_code: form.ItemCode ?? '',
    notes: form.Description,
    price: Number(form.Price) || null,
    is_cumulative: isYes(form.Cumulative),
    image: form.ImageData?.trim(),
    reward: isYes(form.UseSizes) ? { size_type_id: known?.reward?.size_type_id ?? 1, sizes } : {},
  }
}

/**
 * The value travels as 'True' or 'False' in a hidden input, which `isYes` reads in any case. A
 * block that is not shown still posts its input.
 */
const yesOrNo = (id: string, label: string, isOn = false, isShown = true) => html`
  <div ${isShown ? '' : 'hidden'}>
    <label for="${id}">${label}</label>
    ${formField({ id, value: isOn ? 'True' : 'False', hidden: true })}
    <div id="${id}Field"></div>
  </div>`

/** Of one of the maker's items, a council sets only whether it is cumulative. */
const page = (canEdit: boolean, item?: Item) => html`
<form action="/ported/recognitionitem/save" method="post">
  <h3>${item ? 'Edit' : 'New'} Recognition Item</h3>
  <div id="msgbox"></div>
  ${formField({ id: 'RecognitionItemID', value: item?.id, hidden: true })}
  ${formField({ id: 'CanEdit', value: canEdit ? 'True' : 'False', hidden: true })}
  ${formField({ id: 'ImageData', value: item?.picture, hidden: true })}
  <fieldset ${canEdit ? '' : 'disabled'}>
    <div class="fields">
      ${formField({ id: 'Name', label: 'Item Name', value: item?.item_name, required: true })}
      ${formField({ id: 'ItemCode', label: 'Item Code', value: item?.item_code, required: true })}
      ${formField({ id: 'Price', label: 'Price', value: item?.price })}
      ${formField({ id: 'Description', label: 'Description', value: item?.notes })}
    </div>
    <img id="itemImage" alt="The item's picture" width="96" hidden>
    <p>
      <label for="ImageFile">Picture</label>
      <input type="file" id="ImageFile" accept="image/*" data-change="recognitionItem.onUploadItemImage(files)">
    </p>
  </fieldset>
  <div class="fields">
    ${yesOrNo('Cumulative', 'Cumulative', item?.is_cumulative)}
    ${yesOrNo('Active', 'Active', item?.is_active ?? true, canEdit)}
    ${yesOrNo('UseSizes', 'Use Sizes', Boolean(item?.reward?.size_type_id), canEdit)}
  </div>
  <div id="sizeChart" class="fields" hidden>
    ${sizeNames.map((name, place) => formField({ id: `Size${place + 1}`, label: `${name} Code`, value: sizeOf(item, place)?.sku_code }))}
  </div>
  <div class="buttons">
    <button type="button" class="btn" data-click="recognitionItem.cancel()">Cancel</button>
    <button class="btn btn-primary" data-click="recognitionItem.submit()">Save</button>
  </div>
</form>`
