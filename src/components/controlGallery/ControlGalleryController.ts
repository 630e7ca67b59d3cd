import { FormRecord } from '@/forms/form'
import { toast } from '@/platform/messages'

export const textFields = [
  { name: 'plain', label: 'Troop name', placeholder: 'Troop 1234' },
  { name: 'name', label: 'Name', kind: 'name' },
  { name: 'phone', label: 'Phone', kind: 'phone' },
  { name: 'mail', label: 'Email Address', kind: 'mail' },
  { name: 'username', label: 'User name', kind: 'username' },
  { name: 'password', label: 'New password', kind: 'password' },
  { name: 'receipt', label: 'Receipt number', length: 15, regx: /[^a-zA-Z\d/-]/g },
  { name: 'code', label: 'Item code', alphanumeric: true },
] as const

export const grades = ['Daisy', 'Brook', 'Meadow', 'Summit'].map((value, code) => ({ code, value }))

export const units = [
  { code: 'CASES', value: 'Cases' },
  { code: 'PACKAGES', value: 'Packages' },
]

export const booths = [
  { value: '12', label: 'Harbour Market at 10:00 AM', footnote: '14 Quay Street, Wrenfold' },
  { value: '31', label: 'Mill Lane Grocery at 2:00 PM', footnote: '220 Mill Lane, Oakhurst' },
]

export class ControlGalleryController {
  form = new FormRecord()
  texts: Record<string, string | number | null> = {
    plain: '', name: 'Zoë O\'Hara-Nguyễn', phone: '2345678901', mail: 'zoe@example.org', username: 'zoe.ohara', password: 'camp2026', receipt: 'A-17/3', code: 'PB12',
  }
  confirmation = ''
  keywords = ''
  empty = ''
  wrong = 'zoe@example'
  held = 'Troop 1234'
  grade = 0
  none = null
  unit = 'CASES'
  ticked = true
  unticked = false
  booth = '12'
  from = '2026-02-05'
  to = '2026-03-20'
  day = '2026-02-06'
  cookies = { cases: 1, packages: 30 }
  price = 5
  count = 0
  contact = {}
  card = {}
  notes = ''
  /** The street of the last address that was filled in. */
  found?: string

  search(keywords: string) {
    toast(`Searching for “${keywords}”`, 'none')
  }

  save() {
    if (!this.form.valid) return this.form.invalidate()
    this.form.markSubmitted()
    toast('Saved.', 'success')
  }
}
