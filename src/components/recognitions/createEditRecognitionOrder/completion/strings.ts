/**
 * English texts for completing the items of an order, and some are more than words to show. ITEMS
 * and EXTRAS also identify the tabs, and the labels of the troop's figures serve as keys, so they
 * must differ from each other. TROOP_ORDER ends in a space because the name follows directly, and
 * INSUFFICIENT_SALES continues after a first name. ERROR and SAVED share their keys, since one key
 * picks both texts.
 */
export default {
  EN: {
    LABEL: {
      RECOGNITION_ORDER: 'Recognition Order',
      EXPAND_ALL: 'Expand All',
      COLLAPSE_ALL: 'Collapse All',
      ITEMS: 'Items',
      EXTRAS: 'Extras',
      OR: 'OR',
      SAVE: 'Save',
      INSUFFICIENT_SALES: 'has not yet reached a recognition plan level. Please try again after all sales have been credited.',
      NO_RECOGNITION_ITEMS: 'There are no recognition items available at this time. Please try again later.',
      NO_RECOGNITION_ITEMS_RANGE: 'There are no recognition items available for this range',
      NO_RECOGNITION_ITEMS_LEVEL: 'There are no recognition items available for this level',
      NO_EXTRAS: 'There are no extras available at this time. Please try again later.',
      TOTAL_SALES: 'Total Troop Sales',
      GIRLS_SELLING: 'Girls Selling',
      TROOP_ORDER: 'Troop Order: ',
      GIRLS_REGISTERED: 'Girls Registered',
      MANUAL_PATCH: 'Manual',
      BOOTH_SALE_PATCH: 'Booth Sale',
      COOKIE_SHARE_PATCH: 'Cookie Share',
      GLUTEN_FREE_PATCH: 'Gluten Free',
      ONLINE_PATCH: 'Online',
    },
    ERROR: {
      GIRL_ORDER: 'Error saving your order for this troop girl.',
      TROOP_ORDER: 'Error saving your troop order.',
    },
    ALERT: {
      SAVED: {
        GIRL_ORDER: 'You have successfully saved your order for this troop girl. '
          + 'Please complete your recognition order for all your troop girls!',
        TROOP_ORDER: 'You have successfully saved your troop order.',
      },
    },
  },
}
