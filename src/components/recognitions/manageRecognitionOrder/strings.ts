export default {
  EN: {
    MESSAGE: {
      BEFORE_CREATION_DATE: 'Your recognition order creation date has not started yet, '
        + 'you can start creating your recognition orders on {value}.',
    },
    LABEL: {
      ORDERS: 'Orders',
      NO_RECOGNITION_ORDERS: 'Please create a recognition order to start managing your orders.',
      SUBMIT_ALL: 'Submit All',
      UNSUBMIT_ALL: 'Unsubmit All',
      RECOGNITION_ORDER: 'Recognition Order',
      TOTAL_COST: 'Total Cost:',
    },
    ALERT: {
      COMMON_LABEL: { CANCEL: 'Cancel', SELECT_ORDER: 'Please select at least one order.' },
      DELETE: {
        ORDER_TITLE: 'Are you sure you want to delete this order?',
        DELETE: 'Delete',
        SUCCESS: 'Successfully deleted recognition item',
        ERROR: 'Error could not delete recognition item',
      },
      SUBMIT: {
        TITLE: 'Are you sure you want submit this order.',
        SUBMIT: 'Submit',
        TITLE_NOT_READ: 'Are you sure you want to submit this order?',
        MESSAGE_NOT_READ: 'You have not read all your girl recognition orders. '
          + 'If you submit this order, all girl orders will be marked as read.',
        MESSAGE_NOT_READ_TROOP: 'You have not read all your troop recognition orders. '
          + 'If you submit this order, all troop orders will be marked as read.',
        SUBMIT_ORDER: 'Submit Order',
        SUCCESS: 'You have successfully submitted the order.',
        ERROR: 'Error could not submit recognition order',
      },
      UNSUBMIT: {
        TITLE: 'Are you sure you want unsubmit this order.',
        UNSUBMIT: 'Unsubmit',
        SUCCESS: 'You have successfully unsubmitted the order.',
        ERROR: 'Error could not unsubmit recognition order',
      },
      SUBMIT_ALL: {
        SUBMIT_TITLE: 'Are you sure you want to submit these orders?',
        MESSAGE_NOT_READ: 'You have not read all your recognition orders in some of your selected ones. '
          + 'If you submit these orders, all recognition orders will be marked as read.',
        SELECT_ORDER: 'Incomplete orders and past submit due date orders were not submitted.',
        SUCCESS: 'You have successfully submitted all the selected orders.',
        ERROR: 'Error could not submit all selected recognition orders',
      },
      UNSUBMIT_ALL: {
        UNSUBMIT_TITLE: 'Are you sure you want to unsubmit these orders?',
        SELECT_ORDER: 'Orders that cannot be unsubmitted were not unsubmitted.',
        SUCCESS: 'You have successfully unsubmitted all the selected orders.',
        ERROR: 'Error could not unsubmit all selected recognition orders',
      },
    },
  },
}
