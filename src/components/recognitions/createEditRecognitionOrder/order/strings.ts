/**
 * Holds the English texts for the page of a single recognition order. Under `ALERT`, the submit
 * group has two sets: `TITLE` and `SUBMIT` ask when all lines are read, while `UNREAD`,
 * `UNREAD_CONTENT` and `SUBMIT_UNREAD` ask when at least one isn't. The controller takes `CANCEL`
 * from the labels for both submitting and unsubmitting, so renaming it affects both questions.
 */
export default {
  EN: {
    TITLE: { TROOP: 'Troop:', ORDER: 'Order:' },
    LABEL: {
      MANAGE_RECOGNITION_ORDERS: 'Manage Recognition Orders',
      SORT_BY: 'Sort By',
      FIRST_NAME_SORT: 'First Name A - Z',
      LAST_NAME_SORT: 'Last Name A - Z',
      SEARCH: 'Search',
      PACKAGES_SOLD: 'Packages sold: ',
      TROOP_PACKAGES_SOLD: 'Troop sales: ',
      UNREAD: 'UNREAD',
      DEADLINE: 'DEADLINE:',
      STATUS: 'STATUS:',
      SUBMIT: 'SUBMIT',
      UNSUBMIT: 'UNSUBMIT',
      CANCEL: 'Cancel',
      ORDER_TYPE: 'Order Type',
    },
    ALERT: {
      SUBMIT: {
        TITLE: 'Are you sure you want to submit this order?',
        SUBMIT: 'Submit',
        UNREAD: 'Are you sure you want to submit this order? You have not read all your girl recognition orders.',
        UNREAD_CONTENT: 'If you submit this order, all girl orders will be marked as read.',
        SUBMIT_UNREAD: 'Submit Order',
        SUCCESS: 'You have successfully submitted the order.',
      },
      UNSUBMIT: {
        TITLE: 'Are you sure you want to unsubmit this order?',
        UNSUBMIT: 'Unsubmit',
        SUCCESS: 'You have successfully unsubmitted the order.',
      },
    },
  },
}
