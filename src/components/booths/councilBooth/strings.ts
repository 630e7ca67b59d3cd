/**
 * Holds the booth screen's English texts under the keys by which code finds them. In `roles`,
 * `code` and the shown `value` can differ, as with "ServiceUnit" and "Service Unit", so the two
 * can't be swapped.
 */
export default {
  EN: {
    backLabel: { reservation: 'To Troop Reservations', manageBooths: 'To Manage Booths' },
    roles: [
      { code: 'Council', value: 'Council' },
      { code: 'District', value: 'District' },
      { code: 'ServiceUnit', value: 'Service Unit' },
      { code: 'Troop', value: 'Troop' },
    ],
    success: { onSave: 'Save successful', delete: 'Delete successful', updateTimeSlot: 'Updated time slot' },
    errors: {
      onSave: 'Failed to save booth',
      delete: 'Failed to delete',
      update: 'Failed to update',
      timeSlotList: 'Failed to retrieve timeslots',
      reservations: 'Failed to retrieve reservations',
    },
    timeslots: { noBoothInfo: 'Please complete Booth information so that you can create appointment times.' },
  },
}
