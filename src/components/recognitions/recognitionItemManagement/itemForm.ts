/*
 * Opens the server's form of a recognition item and fits its plain fields with choices, a number
 * field and a picture preview. `openItemForm` passes `setUp` along with the form's address, and
 * the functions below work on the page it receives, passing over elements that aren't there. A
 * picked picture is first written to the `ImageData` field and then shown from it, so preview and
 * form hold the same data.
 */
import { tellFormResult } from '@/services/requests/formResult'
import { readFile, takeFile } from '@/widgets/files/readFile'
import { openServerForm } from '@/widgets/serverPages/openServerForm'
import { radioButtonField } from '@/widgets/serverPages/page/choiceFields'
import { makeNumberField } from '@/widgets/serverPages/page/fields'
import type { ServerPage } from '@/widgets/serverPages/page/ServerPage'
import { recognitionItemService, type PortedRecognitionItemRow } from './recognitionItemService'

/** Opens the server's form of an item, or of a new one. True when it was saved. */
export async function openItemForm(size: 'medium' | 'large', row?: PortedRecognitionItemRow) {
  const url = recognitionItemService.formPage(row?.RecognitionItemID)
  const saved = await openServerForm({ title: 'Recognition Item', url, alias: 'recognitionItem', setUp }, size)
  if (saved) tellFormResult(saved)
  return Boolean(saved)
}

function setUp(page: ServerPage) {
  // Only "true", in upper or lower case, shows the sizes; "False" or an empty value hides them.
  const showSizes = (useSizes: string) => page.find('sizeChart')?.toggleAttribute('hidden', useSizes.toLowerCase() !== 'true')
  addYesOrNo(page, 'Cumulative')
  // Without the right to edit, `UseSizes` and `Active` stay as the server rendered them.
  if (page.value('CanEdit').toLowerCase() === 'true') {
    addYesOrNo(page, 'UseSizes', showSizes)
    // The callback serves later changes, so the value that the form came with is applied here
    // once.
    showSizes(page.value('UseSizes'))
    addYesOrNo(page, 'Active')
  }
  for (const price of page.all('input#Price:not([type=hidden])')) makeNumberField(price)
  showPicture(page)
  for (const input of page.all('[type=file]')) {
    input.addEventListener('change', event => onUploadItemImage(page, takeFile(event)))
  }
}

function addYesOrNo(page: ServerPage, id: string, changed?: (value: string) => void) {
  const [holder, field] = [page.find(`${id}Field`), page.find(id)]
  if (holder && field) radioButtonField(holder, field, undefined, changed)
}

function showPicture(page: ServerPage) {
  const picture = page.find<HTMLImageElement>('itemImage')
  const src = page.value('ImageData').trim()
  if (picture && src) Object.assign(picture, { src, hidden: false })
}

async function onUploadItemImage(page: ServerPage, file?: File) {
  const field = page.find('ImageData')
  // Without a file, or with one whose type doesn't contain "image", such as text/plain, the
  // earlier picture stays.
  if (!field || !file?.type.includes('image')) return
  field.value = await readFile(file)
  showPicture(page)
}
