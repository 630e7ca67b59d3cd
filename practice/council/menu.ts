/*
 * Makes each role's menu out of one nested table that serves them all. menuFor passes the table to
 * entriesFor, which drops what the role doesn't have, turns the rest into links and groups, and
 * calls itself for the entries of a group. The role lists are built from one another, so a change
 * to a small one reaches every larger one that spreads it. Each call makes new items and leaves
 * the table untouched.
 */
import type { MenuItem } from '@/services/session/sessionEntries'
import type { RoleName } from './model'
import { staff } from './staff'

/** Label, address or entries below it, and who has it: everybody above it when nothing is said. */
type Entry = [label: string, to: string | Entry[], roles?: RoleName[]]

/**
 * No list below spreads this one, so an entry for girls and others has to name both.
 */
const girl: RoleName[] = ['Girl']
const troop: RoleName[] = ['Troop']
/**
 * A role added to staff gets the entries of leaders here, and through them those of volunteers and
 * sellers.
 */
const leaders: RoleName[] = ['Service Unit', 'District', ...staff]
/**
 * Troops join here and not in leaders. That is how the Booths group can be open to troops while an
 * entry in it, such as Manage Booths, is given to leaders.
 */
const volunteers: RoleName[] = [...troop, ...leaders]
const stores: RoleName[] = ['Cupboard', 'Delivery Agent']
/**
 * Sales Rep isn't added here, so Reports and Important Dates name it beside this list.
 */
const sellers: RoleName[] = [...volunteers, ...stores]

/**
 * The menu keeps the order of this table. A label may stand twice where roles need different
 * things: "My Troop" is a single link for a girl and a group for a troop. Addresses with "#" are
 * screens of the app, and menu.test.ts checks that each has a route; the others, such as
 * "/cms/tips/", aren't checked there. An entry without roles at this top level goes to everybody.
 */
const menu: Entry[] = [
  ['Home', '#/home'],
  ['My Customers', [
    ['Take an Order', '#/delivery-girl-order'],
    ['My Orders', '#/manage-order'],
    ['My Contacts', '#/contacts'],
    ['Send an E-Card', '#/send-ecard'],
    ['Sent E-Cards', '#/view-ecard'],
    ['My Links', '#/my-tools'],
  ], girl],
  ['My Troop', '#/girl/my-troop', girl],
  ['My Skills', '#/girl/my-skills', girl],
  ['My Troop', [
    ['Troop Information', '#/troop/info'],
    ['Manage My Troop', '#/volunteer/troop/manage-troop'],
    ['Girls', '#/troopgirls'],
  ], troop],
  ['Orders', [
    ['Manage Orders', '#/orders'],
    ['New Order', [
      ['Initial Order', '#/orders/initial-troop/', volunteers],
      ['Cupboard Initial Order', '#/orders/initial-cupboard/', [...stores, ...staff]],
      ['Planned Order', '#/orders/planned/'],
      ['Restock Order', '#/orders/restock/', [...stores, ...staff]],
      ['Transfer', '#/orders/transfer/'],
      ['Damaged Cookies', '#/orders/damaged/'],
      ['Cookie Share Donation', '#/orders/fulfilment/', [...stores, ...staff]],
    ]],
    ['Cookie Share', [
      ['Tracked by Girls', '#/orders/tracked'],
      ['Virtual', '#/orders/virtual/'],
    ], volunteers],
    ['Shipped Orders', '#/directship-trooporders', troop],
    ['Failed Imports', '#/directship-importfailed', staff],
  ], sellers],
  ['Booths', [
    ['Schedule a Booth', '#/booths/schedule'],
    ['My Reservations', '#/booths/reservations', volunteers],
    ['Suggest a Booth', '#/booths/troop-secured/', troop],
    ['Take a Card Payment', '#/booths/boothCreditCardPayment', troop],
    ['Card Payments', '#/booths/boothCreditCardView', volunteers],
    ['Manage Booths', '#/booths', leaders],
    ['Booth Preferences', '#/booths/preferences', staff],
    ['Review Suggested Booths', '#/booths/review-troop-secured', leaders],
  ], volunteers],
  ['Recognitions', [
    ['New Recognition Order', '#/recognition-order'],
    ['Recognition Orders', '#/manage-recognition-orders'],
    ['Recognition Items', '#/manage-items', ['Council']],
    ['Recognition Items', '#/recognition-items-admin', ['Admin']],
    ['Older Order and Item Screens', [
      ['Create an Order', '#/recognitionorders/create'],
      ['List of Orders', '#/recognitionorders'],
      ['List of Items', '#/recognitionitems', ['Council']],
      ['List of Items', '#/recognitionitemsadmin', ['Admin']],
    ]],
    ['Proceed and Recognition Plans', '#/manage-plans', staff],
    ['Older Plan Screens', [
      ['Proceed Plans', '#/proceedplans'],
      ['Recognition Plans', '#/recognitionplans'],
    ], staff],
  ], volunteers],
  ['Council', [
    ['Organisation', [
      ['District Information', '#/district/info', ['District']],
      ['Service Unit Information', '#/serviceunit/info', ['Service Unit']],
      ['Districts', '#/districts', staff],
      ['Service Units', '#/serviceunits', ['District', ...staff]],
      ['Troops', '#/troops'],
      ['Girls', '#/troopgirls'],
      ['Users', '#/users'],
    ]],
    ['Cookies and Places', [
      ['Products', '#/councilproducts'],
      ['Cupboards', '#/cupboards'],
      ['Delivery Stations', '#/deliverystations'],
      ['Delivery Agents', '#/deliveryagents'],
    ], staff],
    ['Settings', [
      ['Council Information', '#/council/info'],
      ['Preferences', '#/council/preference'],
      ['Dates of the Season', '#/council/importantdates'],
      ['Permissions', '#/councilpermission'],
      ['Councils', '#/councils', ['Admin']],
      ['All Products', '#/products', ['Admin']],
      ['Control Panel', '#/controlpanel', ['Admin']],
      ['Card Payment Test', '#/cc-integration', ['Admin']],
    ], staff],
    ['Uploads', [
      ['Troops', '#/upload/troop'],
      ['Girls', '#/upload/girl'],
      ['Troop Bank Accounts', '#/upload/troopbankinfo'],
      ['Bank Withdrawals', '#/upload/ach'],
      ['Recognition Items', '#/upload/recognitionitems', ['Admin']],
      ['Recognition Plan', '#/upload/recognitionplan'],
    ], staff],
    ['Messages', [
      ['Messages', '#/messages'],
      ['Tasks', '#/tasks'],
      ['E-mail to Many', '#/bulkmail'],
    ], staff],
  ], leaders],
  ['Money', [
    ['Transactions', '#/financials'],
    ['Banks', '#/banks', staff],
    ['Kinds of Transactions', '#/financetypes', staff],
    ['Bank Withdrawals', '#/downloadach', staff],
  ], volunteers],
  ['My Cupboard', [
    ['Cupboard Information', '#/cupboard/info'],
    ['Delivery Stations', '#/deliverystations', ['Cupboard']],
  ], stores],
  ['Reports', [
    ['This Season', '#/reports'],
    ['Earlier Seasons', '#/archives'],
    ['Submitted Jobs', '#/batchjobs'],
  ], [...sellers, 'Sales Rep']],
  ['Important Dates', '#/events', [...sellers, 'Sales Rep']],
  ['Cookie Guide', '/cms/cookie-guide/'],
  ['Wrenfold Cookies', 'https://cookies.wrenfold.example/'],
  ['Resources', '/cms/resources/'],
  ['Cookies', '/cms/cookies/'],
  ['Tips & Tools', '/cms/tips/'],
]

/** What a role finds in its menu. */
export const menuFor = (role: RoleName) => entriesFor(menu, role)

/**
 * Roles below a group can only narrow what the group allows, because a dropped group is never
 * entered. A District passes the Council group as one of the leaders. Organisation names no roles,
 * so it stays, and in it District Information and Troops are kept while Service Unit Information
 * is dropped. A group remains even if nothing in it is left, with an empty list of children, so
 * its roles should fit its contents. An item has either an address or children, never both. As a
 * constant this exists only once the module has loaded, so menuFor can't be called while it loads.
 */
const entriesFor = (entries: Entry[], role: RoleName): MenuItem[] => entries
  .filter(([, , roles]) => !roles || roles.includes(role))
  .map(([label, to]) => (typeof to === 'string' ? { label, href: to } : { label, children: entriesFor(to, role) }))
