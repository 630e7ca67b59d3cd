/*
 * Lists the form controls that the gallery shows, each in several states, along with the choices
 * for its other widgets. ControlGalleryController takes the first value of every entry as a clone
 * and files it under the entry's name, so these names tie the samples to the form's values. The
 * lists are plain data, and a further state of a control is one more entry in its group.
 */
import type { Component } from 'vue'
import VelCheckbox from '@/forms/VelCheckbox.vue'
import VelCookieInput from '@/forms/VelCookieInput.vue'
import VelDatePicker from '@/forms/VelDatePicker.vue'
import VelInput from '@/forms/VelInput.vue'
import VelSelect from '@/forms/VelSelect.vue'
import VelTextArea from '@/forms/VelTextArea.vue'
import commonStrings from '@/services/vocabulary/commonStrings'

/** A control in one of its states: its first value, and its props. */
type Sample = [value: unknown, props: { name: string, label: string, [prop: string]: unknown }]

/**
 * Used in two ways below: first_name and grade are handed over as whole sets of messages, while
 * the format texts of phone and email are each put under pattern.
 */
const { errors } = commonStrings.EN
/**
 * The code is the position in the list, from Daisy as 0 to Summit as 3. So 0 is a real choice, and
 * the first select starts with it: a control that tested its value for truth would take Daisy for
 * nothing chosen.
 */
const grades = ['Daisy', 'Brook', 'Meadow', 'Summit'].map((value, code) => ({ code, value }))
/**
 * Spread into entries whose first value is an empty text, null or false, so that the required
 * value is lacking from the start.
 */
const missing = { required: true, validateUntouched: true }

/**
 * A name must occur once in all the groups together, since the controller builds one object from
 * them and a later entry would overwrite the value of an earlier one. The name cookies must also
 * stay, with a cookie quantity as its value, because the controller's getter reads it. First
 * values have to be something that structuredClone can copy, so a function would throw there. In
 * the receipt sample, regx matches whatever is not a letter, digit, slash or hyphen, so "A-17/3"
 * contains nothing that it matches.
 */
export const samples: { title: string, control: Component, entries: Sample[] }[] = [
  { title: 'Text', control: VelInput, entries: [
    ['', { name: 'plain', label: 'Troop name', placeholder: 'Troop 1234' }],
    ['Zoë O\'Hara-Nguyễn', { name: 'name', label: 'Name', kind: 'name' }],
    ['2345678901', { name: 'phone', label: 'Phone', kind: 'phone', messages: { pattern: errors.phone.format } }],
    ['zoe@example.org', { name: 'mail', label: 'Email Address', kind: 'mail' }],
    ['zoe.ohara', { name: 'username', label: 'User name', kind: 'username' }],
    ['camp2026', { name: 'password', label: 'Password', kind: 'password' }],
    ['A-17/3', { name: 'receipt', label: 'Receipt number', length: 15, regx: /[^a-zA-Z\d/-]/g }],
    ['PB12', { name: 'code', label: 'Item code', alphanumeric: true }],
    ['', { name: 'search', label: 'Search', kind: 'search', placeholder: 'Search' }],
  ] },
  { title: 'States', control: VelInput, entries: [
    ['', { name: 'missing', label: 'First name', ...missing, messages: errors.first_name }],
    ['zoe@example', { name: 'wrong', label: 'Email', kind: 'mail', messages: { pattern: errors.email.format } }],
    ['Troop 1234', { name: 'readonly', label: 'Read-only', readonly: true }],
    ['Troop 1234', { name: 'dark', label: 'Read-only, dark', readonly: true, readonlybluebackground: true }],
    ['Troop 1234', { name: 'disabled', label: 'Disabled', disabled: true }],
    ['Troop 1234', { name: 'tip', label: 'With a tip at the right edge', toolTip: 'The name that customers see on their receipt.' }],
  ] },
  { title: 'Numbers', control: VelInput, entries: [
    [5, { name: 'price', label: 'Price', kind: 'decimal', max: 100, messages: { max: 'At most $100' } }],
    [3.6, { name: 'weight', label: 'Weight', decimals: 0 }],
    [0, { name: 'count', label: 'Packages', kind: 'quantity', selectInputText: true }],
  ] },
  { title: 'Cookies', control: VelCookieInput, entries: [
    [{ cases: 1, packages: 30 }, { name: 'cookies', label: 'Cases / Packages', measurement: 'CASES_PACKAGES' }],
    [null, { name: 'cases', label: 'Cases', measurement: 'CASES' }],
    [{ packages: 7 }, { name: 'sold', label: 'Packages, read-only', measurement: 'PACKAGES', readonly: true }],
  ] },
  { title: 'Lists', control: VelSelect, entries: [
    [0, { name: 'grade', label: 'Grade', items: grades, default: 'Select Grade', defaultSelectable: true, required: true }],
    [null, { name: 'grade_missing', label: 'Missing', items: grades, default: 'Select Grade', ...missing, messages: errors.grade }],
    [1, { name: 'grade_secondary', label: 'Secondary', items: grades, secondary: true }],
    [2, { name: 'grade_disabled', label: 'Disabled', items: grades, disabled: true }],
  ] },
  { title: 'Check boxes', control: VelCheckbox, entries: [
    [true, { name: 'ticked', label: 'Remind me by e-mail' }],
    [false, { name: 'terms', label: 'I accept the terms of the sale', ...missing, messages: { required: 'Please accept the terms' } }],
    [true, { name: 'ticked_disabled', label: 'Remind me by post', disabled: true }],
  ] },
  { title: 'Days', control: VelDatePicker, entries: [
    ['2026-02-06', { name: 'day', label: 'Between two days', fromRange: '2026-02-05', toRange: '2026-03-20', closeOnSelect: true }],
    [null, { name: 'day_missing', label: 'Missing', placeholder: 'Select a day', ...missing }],
    ['2026-03-20', { name: 'day_inactive', label: 'Inactive', inactive: true }],
    ['2026-02-06', { name: 'day_open', label: 'Always open', alwaysVisible: true }],
  ] },
  { title: 'Long texts', control: VelTextArea, entries: [
    ['', { name: 'notes', label: 'Notes', placeholder: 'What should the troop know?', maxlength: 250, required: true }],
    ['Bring the tablecloth.\nThe key is at the till.', { name: 'notes_readonly', label: 'Read-only', readonly: true }],
  ] },
]

/**
 * The controller starts with the unit CASES, so that value has to remain among these.
 */
export const units = [{ value: 'CASES', label: 'Cases' }, { value: 'PACKAGES', label: 'Packages' }]

/**
 * Values are text, not numbers. The controller starts with '12', which is Harbour Market here.
 */
export const booths = [
  { value: '12', label: 'Harbour Market at 10:00 AM', footnote: '14 Quay Street, Wrenfold' },
  { value: '31', label: 'Mill Lane Grocery at 2:00 PM', footnote: '220 Mill Lane, Oakhurst' },
]

/**
 * The const assertion keeps each label, flag and icon as its literal type and makes the list
 * read-only to the type checker. Since the entries have different keys, code that loops over them
 * has to treat all but the label as optional. The last entry shows that several flags can be
 * combined.
 */
export const buttons = [
  { label: 'Primary' },
  { label: 'Secondary', secondary: true },
  { label: 'Transparent', transparent: true },
  { label: 'Disabled', disabled: true },
  { label: 'Dashboard', dashboard: true },
  { label: 'Slim', slim: true },
  { label: 'Wide', wide: true, icon: 'plus' },
  { label: 'Back', backArrow: true, transparent: true, noBorder: true, noHorizontalPadding: true },
] as const
