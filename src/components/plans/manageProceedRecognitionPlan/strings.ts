/**
 * Holds the English texts of the plans screen, which the modules beside it get through
 * `i18n.getResource`. Messages are grouped under ALERT by the action they belong to, and keys with
 * RECOGNITION tell the main, troop and early plans' outcomes from those of proceed plans. Those
 * modules destructure the groups as they load, so renaming a group such as ALERT breaks them at
 * import, while a renamed single text just becomes undefined. The two SELECT_DEFAULT texts under
 * DELETE are also shown before a deactivation and must suit both. The screen tests find buttons
 * and messages by this wording, so a changed text needs a changed test.
 */
export default {
  EN: {
    LABEL: {
      EMPTY_PROCEED_MAIN_MESSAGE: 'Please create proceed and main recognition plans.',
      EMPTY_TROOP_EARLY_MESSAGE: 'Please create troop and early recognition plans.',
      NOT_LOADED: 'The plans could not be loaded.',
      CREATE_PROCEED_MAIN_PLAN: 'Create Proceed Plan',
      CREATE_TROOP_PLAN: 'Create Troop Recognition Plan',
      CREATE_EARLY_PLAN: 'Create Early Recognition Plan',
      EDIT_PLAN: 'Edit Plan',
      EXPORT_PLAN: 'Export',
      ADD_PLAN: 'Add Plan',
      CANCEL: 'Cancel',
      CONTINUE: 'Continue',
      DELETE_PLAN: 'Delete Plan',
      UPLOAD_PLAN: 'Upload Recognition Plan Insert PDF',
      UPLOAD_PLAN_MSG: 'Upload your Council Recognition Plan Insert PDF '
        + 'so that your Troops and Girls can view recognition items available on their Dashboard!',
    },
    ALERT: {
      ACTIVATE: {
        ADD_RANGE_LEVEL: 'Please add ranges/levels to your proceed plan to activate it.',
        ADD_RECOGNITION_PLAN: 'Please add recognition plans to your proceed plan to activate it.',
        SELECT_ACTIVE_RECOGNITION: 'One main plan needs to be active.  Please select the main plan to choose as your new active plan.',
        SUCCESS: 'Successfully activated proceed plan.',
        ERROR: 'An error occurred could not activate proceed plan.',
        RECOGNITION_SUCCESS: 'Successfully activated Recognition plan.',
        RECOGNITION_ERROR: 'Could not activate Recognition plan.',
      },
      DEACTIVATE: {
        SUCCESS: 'Successfully deactivated proceed plan.',
        ERROR: 'An error occurred could not deactivate proceed plan.',
        RECOGNITION_SUCCESS: 'Successfully deactivated Recognition plan.',
        RECOGNITION_ERROR: 'Could not deactivated Recognition plan.',
        NO_ACTIVE_PLAN: 'Please activate another proceed plan first before deactivating the current default plan. '
          + 'Also, ensure the proceed plan you are activating has an active recognition plan.',
      },
      DELETE: {
        PROCEED_WITH_RECOGNITIONS: 'By deleting this Proceed plan, all recognition plans for this Proceed plan will be deleted.  '
          + 'Are you sure you want to delete this Proceed plan?',
        SELECT_DEFAULT_PROCEED: 'Import Troop Data needs a default proceed plan at all times. '
          + 'Please select the proceed plan to choose as your new default plan.',
        SUCCESS: 'Successfully deleted proceed plan.',
        SELECT_DEFAULT_RECOGNITION: 'Please select the main Recognition plan to choose as your new default plan.',
        RECOGNITION_SUCCESS: 'Successfully deleted recognition plan.',
        RECOGNITION_ERROR: 'Failed to delete recognition plan',
        NEW_DEFAULT_PLAN: 'To delete your default Main Recognition plan, please create a new default Main recognition plan',
      },
      TITLE: {
        COMPLETE_PROCEED_PLAN: 'Please complete your Proceed plan',
        SELECT_ACTIVE_RECOGNITION: 'Please select your new active recognition plan',
        DELETE_PROCEED: 'Are you sure you want to delete this Proceed plan?',
        SELECT_DEFAULT_PROCEED: 'Please select your new default proceed plan',
        SELECT_DEFAULT_RECOGNITION: 'Please select your new default recognition plan',
        NO_ACTIVE_PLAN: 'No available active plans for selection',
      },
      CREATE: {
        MAXIMUM_PROCEED: 'You have reached your maximum proceed plans.',
        MAXIMUM_EARLY_RECOGNITION_PLAN: 'You have reached your maximum early recognition plans.',
      },
      UPLOAD: {
        NO_FILE_SELECTED: 'No file selected',
        NOT_LOADED: 'The stored insert could not be loaded.',
        SUCCESS: 'Successfully uploaded recognition plan',
        SUCCESS_DELETE_FILE: 'Successfully deleted document',
      },
    },
  },
}
