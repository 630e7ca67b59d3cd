/*
 * Runs a girl's contact list: a grid that loads, searches and exports the contacts, a dialog that
 * adds or edits one, and a file import that reloads the grid. Opening the dialog puts a contact
 * into `edited`, `save` sends it, and `close` clears it. Whether that contact has an id decides
 * between creating and editing. The grid is reloaded from the server after a save, so its rows are
 * not patched by hand.
 */
import { confirm } from '@/platform/dialogs'
import { fullName } from '@/filters/fullName'
import { FormRecord } from '@/forms/form'
import { act, waitFor } from '@/services/requests/act'
import { FirstSave, saveAgain } from '@/services/requests/FirstSave'
import type { RowOption } from '@/widgets/choices/VelGridEllipsis.vue'
import { contactsService } from '@/widgets/customer/contactsService'
import { generateContactBody, type CustomerContact } from '@/widgets/customer/customerContact'
import { DataGrid } from '@/widgets/grid/DataGrid'
import { actionColumn, emailColumn, languageColumn, namesAndEmail } from '../contactColumns'
import { girlOfScreen } from '../girlOfScreen'
import { findContact, generateNewContactBody, type NewContact } from '../newContact'
import { ContactImport } from './ContactImport'

const nameColumns = [
  { key: 'first_name', caption: 'First Name', width: '20%', filterable: false, sorted: 'asc' },
  { key: 'last_name', caption: 'Last Name', width: '20%', filterable: false },
] as const

export class ContactsController {
  readonly grid: DataGrid<CustomerContact> = new DataGrid({
    dataSource: async () => await this._service.getGirlContactsInformation(await girlOfScreen()) ?? [],
    rowKey: 'id',
    pageSize: 10,
    headerFilter: true,
    searchIn: namesAndEmail,
    columns: [...nameColumns, emailColumn, languageColumn, actionColumn],
    // The clicked contact must be the very object that the grid holds in its lines. A copy would
    // match no line, and reading `.id` would throw.
    onRowClick: contact => this.grid.turnDetails(this.grid.lines.find(line => line.row === contact)!.id),
    emptyText: 'You have no contacts yet. Add your first customer!',
  })

  readonly fileImport = new ContactImport(() => this.grid.reload())
  readonly form = new FormRecord()
  /** The contact in the dialog. A new one has no id. */
  edited?: CustomerContact
  private readonly firstSave = new FirstSave<NewContact, CustomerContact>()

  /**
   * The fields above reach `_service` inside functions that run later. A field that read it while
   * being set up could find it still undefined.
   */
  constructor(private readonly _service = contactsService) {}

  menuOf(contact: CustomerContact): RowOption[] {
    return [
      { label: 'Edit Contact', icon: 'pen', callback: () => void this.editContactSelect(contact.id!) },
      { label: 'Delete', icon: 'trash', removes: true, callback: () => void this.deleteContactSelect(contact) },
    ]
  }

  addContactSelect() {
    this.open({ language: 'EN' })
  }

  async editContactSelect(id: number) {
    const loaded = await waitFor(() => this._service.getGirlContactInformation(id))
    // The id goes in after the spread, because `save` and `send` take its presence as the sign of
    // an existing contact.
    if (loaded?.answer) this.open({ ...loaded.answer, id })
  }

  private open(contact: CustomerContact) {
    this.form.markSubmitted()
    this.edited = contact
  }

  close() {
    this.edited = undefined
  }

  async save() {
    if (!this.form.valid) return this.form.invalidate()
    const contact = this.edited!
    const isNew = contact.id === undefined
    // The callback writes the id of a contact found by email onto the one in the dialog. `send`
    // then edits that contact instead of creating a second.
    if (isNew && !await this.firstSave.settle(findContact(contact.email), ({ id }) => { contact.id = id })) return
    const saved = await act(() => this.send(contact), { about: fullName(contact), unanswered: saveAgain })
    if (!saved) return
    // Without a result the dialog stays open with what was typed. A result marked `isLeft` closes
    // nothing here, but the grid still reloads.
    if (!saved.isLeft) this.close()
    await this.grid.reload()
  }

  private async send(contact: CustomerContact) {
    if (contact.id !== undefined) return this._service.editGirlContact(generateContactBody(contact), contact.id)
    const body = generateNewContactBody(contact, await girlOfScreen())
    return this.firstSave.send(body, () => this._service.createGirlContact(body))
  }

  deleteContactSelect(contact: CustomerContact) {
    const title = 'Are you sure you want to delete this contact?'
    const agrees = () => confirm({ title, text: fullName(contact), yes: 'Delete Forever', no: 'Go Back' })
    return act(() => this.grid.deleteRows([contact], () => this._service.deleteGirlContact(contact.id!)), { agrees })
  }

  /** The file holds the language as its code. */
  async exportToExcel() {
    // These columns are listed apart from the grid's own, so a column added there does not reach
    // the file by itself.
    const columns = [...nameColumns, emailColumn, { key: 'language', caption: 'Language' }]
    await this.grid.exportToExcel('GirlContacts', columns)
  }
}
