/**
 * Holds the texts of the booth preferences screen, with one sentence shared by both questions
 * about deactivation. The controller looks up the message for a fault under the very key that
 * faultOf() returns, such as `missingDay`, so a key renamed under `error` has to be renamed there
 * too.
 */
const hasRequests = 'Your troops have already made requests/reservations for booths.'

export default {
  EN: {
    success: {
      save: 'Booth Preferences for your Council have been successfully saved.',
      generate: 'Successfully generated lottery results',
      delete: 'Reservation deleted',
    },
    error: {
      generate: 'Cannot generate lottery results due to no reservation data available.',
      delete: 'Delete failed',
      missingDay: 'Please choose every date.',
      invalidLotteryEndDate: 'Lottery close date should be after the Lottery open date',
      invalidLotteryGenerationDate: 'Lottery generation date should be after the Lottery close date',
      invalidFCFSStartDate: 'First come first serve start date must be after lottery generation date',
    },
    deactivate: {
      lottery: 'Are you sure you want to deactivate lottery?',
      lotteryMessage: `${hasRequests} Are you sure you want to disable your lottery settings?`,
      fcfs: 'Are you sure you want to deactivate first come, first serve?',
      fcfsMessage: `${hasRequests} Are you sure you want to disable your first come, first serve settings?`,
    },
  },
}
