/**
 * English texts for reviewing requested booth times, with placeholders that getMessage in the list
 * controller fills from a row. The openings are shared: decided extends mailed, and approval and
 * denial add only their last word, so rewording mailed changes three messages at once.
 */
const mailed = 'An email was sent to troop {Troop} to notify them of the changes in appointment time'
/**
 * Only the part with a dollar sign is filled in here; plain braces such as {Store} stay in the
 * text until a message is made.
 */
const decided = `${mailed} request for booth {Store} - {Address} on {Date} from {Time} has been`

export default {
  EN: {
    APPROVE_APPOINTMENT_TIME: `${decided} approved.`,
    APPOINTMENT_TIME_CHANGE: `${mailed} on {Date} for booth {Store} - {Address}.`,
    DELETE_APPOINTMENT_TIME: 'Delete Appointment Time',
    DELETE_APPOINTMENT_TIME_CONFIRM: 'Are you sure you want to delete the appointment time: {Time} ?\n\n'
      + 'An email will be sent to the troop {Troop} to notify them that the appointment time was deleted.',
    DENY_APPOINTMENT_TIME: 'An email will be sent to Troop {Troop} to notify them that their request has been denied.  '
      + 'Please write a note with the reason why you are denying the request.',
    DENY_APPOINTMENT_TIME_CONFIRMED: `${decided} denied.`,
  },
}
