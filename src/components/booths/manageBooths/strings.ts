/**
 * Holds the English texts of the booth list and its dialogs, some under keys that other code
 * relies on. The codes of `sort_options` are the kinds that `searchFor` compares, and `faultOf`
 * returns keys of `errors` such as "monthRequired", which the slot dialog looks up directly.
 * Renaming one of these therefore means changing both sides, while the wording can change freely
 * where no test looks for it.
 */
export default {
  EN: {
    sort_options: [
      { code: 'all', value: 'All' },
      { code: 'edit', value: 'Booths I can edit' },
      { code: 'view', value: 'View only booths' },
    ],
    modal_info: {
      title_upload: 'Upload Booth Location or Time slot File',
      modal_buttons: { cancel: 'Cancel', submit: 'Submit' },
    },
    success: {
      upload: 'Your request is registered. You will get an email when all the Location/ Timeslots are finished uploading.',
      delete: 'Booth deleted',
      updated: 'Booth updated',
      timeslot: 'Timeslot created',
    },
    errors: {
      noBooths: 'Please create a booth or upload booth locations to start managing your booths.',
      noFileSelected: 'Please select a file',
      updateFailed: 'Update failed',
      incorrectFileType: 'Selected file must be of extension \'xlsx\'',
      noCouncilPref: 'Please update Council Preferences before creating booths.',
      monthRequired: 'Month (s) is required.',
      noBothDayDates: 'Chose either of Day (s) or Date (s), not both.',
      dayDatesRequired: 'Either of Day (s) or Date (s) is required.',
      startTimeRequired: 'Start time is required.',
      endTimeRequired: 'End time is required.',
      durationRequired: 'Duration is required.',
    },
  },
}
