/**
 * Holds the English texts for the step in which a recognition order is begun by choosing a troop
 * and an order type. The creation and due date messages carry a `{value}` placeholder, which has
 * to be replaced by a day before they are shown. `UNANSWERED` sends the user to the order list
 * first, because a request without an answer may still have created the order.
 */
export default {
  EN: {
    TITLE: { TROOP: 'Troop: ' },
    LABEL: { FOR: 'For:', ORDER_TYPE: 'Order Type:', DEFAULT: 'Select Recognition Order' },
    MESSAGE: {
      SELECT_TROOP_ORDER_TYPE: 'Please begin your Recognition Order by selecting a Troop and Order Type.',
      BEFORE_CREATION_DATE_EARLY: 'Your early recognition order creation date has not started yet. '
        + 'You can start creating your early recognition orders on {value}.',
      BEFORE_CREATION_DATE_MAIN: 'Your main recognition order creation date has not started yet. '
        + 'You can start creating your main recognition orders on {value}.',
      AFTER_DUE_DATE_MAIN: 'Your main recognition order due date has already passed on {value}.',
      UNANSWERED: 'No answer has come, and the order may have been created. '
        + 'Please look in Manage Recognition Orders before you try again.',
      NO_ORDER_TYPES: 'You cannot create a recognition order due to the troop\'s recognition plan selections.\n\n'
        + 'Please contact your Wrenfold Council for assistance.',
    },
  },
}
