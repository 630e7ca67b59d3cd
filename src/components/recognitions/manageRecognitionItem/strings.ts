/**
 * Holds the English texts for managing and selecting recognition items, with the questions and
 * outcomes grouped by action. `confirmLoss` picks a group by the action's name, so the keys
 * `DEACTIVATE`, `REMOVE` and `DELETE` have to match its parameter. The shared warning for items in
 * a plan is built here from a verb: `removing` gives "By removing this item, it will no longer be
 * available in your recognition plan."
 */
const inPlan = (doing: string) => ' This recognition item is already included in a recognition plan. '
  + `By ${doing} this item, it will no longer be available in your recognition plan.`

/**
 * `DEACTIVATE`, `REMOVE` and `DELETE` each need both pairs of title and message, plain and
 * `ASSIGNED`, as the choice between them is made at run time. `ACTIVATE` has outcomes only,
 * because activating asks nothing. The tests find buttons and messages by these words, so a
 * changed text can break them.
 */
export default {
  EN: {
    LABEL: {
      ITEMS: 'Items',
      SELECT_VEL_ITEMS: 'Select VEL Items',
      CREATE_ITEM: 'Create Item',
      UPLOAD_ITEMS: 'Upload Items',
      NO_RECOGNITION_ITEMS_COUNCIL: 'Please create or select items to start managing your recognition items',
      NO_RECOGNITION_ITEMS_ADMIN: 'Please create or upload items to start managing your recognition items',
      MANAGE_ITEMS: 'Manage Items',
      AVAILABLE_VEL_ITEMS: 'Available VEL Items',
      SELECTED_VEL_ITEMS: 'Selected VEL Items',
      SAVE: 'Save',
    },
    ALERT: {
      COMMON_LABEL: { CANCEL: 'Cancel' },
      ACTIVATE: {
        SUCCESS: 'Successfully activated recognition item',
        ERROR: 'Error could not activate recognition item',
      },
      DEACTIVATE: {
        TITLE: 'Deactivate Recognition Item',
        MESSAGE: 'Are you sure you want to deactivate this item?',
        ASSIGNED_TITLE: 'Are you sure you want to deactivate this item?',
        ASSIGNED_MESSAGE: inPlan('deactivating'),
        CONTINUE: 'Deactivate',
        SUCCESS: 'Successfully deactivated recognition item',
        ERROR: 'Error could not deactivated recognition item',
      },
      REMOVE: {
        TITLE: 'Remove Recognition Item',
        MESSAGE: 'Are you sure you want to remove this recognition item?',
        ASSIGNED_TITLE: 'Are you sure you want to remove this item?',
        ASSIGNED_MESSAGE: inPlan('removing'),
        CONTINUE: 'Remove',
        SUCCESS: 'Successfully removed recognition item',
        ERROR: 'Error could not remove recognition item',
      },
      DELETE: {
        TITLE: 'Delete Recognition Item',
        MESSAGE: 'Are you sure you want to delete this recognition item?',
        ASSIGNED_TITLE: 'Are you sure you want to delete this item?',
        ASSIGNED_MESSAGE: inPlan('deleting'),
        CONTINUE: 'Delete',
        SUCCESS: 'Successfully deleted recognition item',
        ERROR: 'Error could not delete recognition item',
      },
      SAVE: {
        SUCCESS: 'You have successfully saved your VEL items selection.',
        ERROR: 'Failed to save your VEL items selection.',
      },
    },
  },
}
