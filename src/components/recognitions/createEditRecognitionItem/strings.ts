/**
 * English texts of the item editor, grouped by where they appear: labels, field errors, tooltips
 * and alerts. Field errors are keyed by field and then by the rule that failed, so Sales Criteria
 * has one text for a missing value and another for one below 1. A creation without an answer has
 * its own alert, because saving again could make a second item. The tests find fields and messages
 * by these words, so a changed text has to be changed there too.
 */
export default {
  EN: {
    LABEL: {
      MANAGE_ITEMS: 'Manage Items',
      ITEM_NAME: 'Item Name',
      CUMULATIVE_CHECKBOX: 'Cumulative Item',
      ITEM_TYPE: 'Item Type',
      ITEM_DETAILS: 'Item Details',
      ITEM_PRICE: 'Item Price',
      ITEM_CODE: 'Item Code',
      ITEM_CLOTHING_SIZES: 'Clothing Sizes',
      ITEM_CLOTHING_ITEM: 'Clothing Item',
      SELECT_ITEM: 'Select Item',
      ITEM_PATCH_TYPE: 'Patch Type',
      ITEM_BOOTH_PARTICIPATION: 'Booth Participation',
      ITEM_PACKAGES: 'Packages',
      ITEM_MIN_PACKAGES: 'Min Packages',
      ITEM_COOKIE_SHARE_METRIC: 'Cookie Share Metric',
      NOTES: 'Notes',
      NOTES_MAX_MESSAGE: 'Type here (250 Characters max)',
      SAVE: 'Save',
    },
    /** The other required fields say "… is required" by their label. */
    ERROR: {
      ITEM_TYPE: { required: 'Please select an Item Type' },
      ITEM_SALES_CRITERIA: { required: 'Sales Criteria is required', min: 'Sales Criteria must be at least 1' },
    },
    TOOLTIP: {
      PATCH: {
        BOOTH: 'Biscova tracks Booth Sales Participation via the Tovrin Booth Divider',
        COOKIE_SHARE: 'Biscova tracks Cookie Shares via Virtual and/or Tracked Cookie Share sales',
        GLUTEN_FREE: 'Biscova tracks Gluten Free sales',
        ONLINE: 'Biscova tracks online sales via Direct Ship',
      },
    },
    ALERT: {
      VALIDATION: { ERROR: 'Please complete all required fields.', SIZE_CODE_ERROR: 'Please enter at least one size code.' },
      CREATE: {
        SUCCESS: 'You have successfully saved your Recognition Item',
        UNANSWERED: 'No answer has come, and the item may have been saved. Please look in Manage Items before you save again.',
      },
      UPDATE: { SUCCESS: 'You have successfully updated your Recognition Item' },
    },
  },
}
