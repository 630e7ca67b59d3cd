/**
 * English texts for booth reservations, among them the questions put before sales are distributed
 * or a reservation is deleted. The two distribution texts warn of opposite losses: distributing
 * one booth cancels an earlier total distribution, and distributing the total replaces what was
 * divided booth by booth.
 */
export default {
  EN: {
    LABEL: { EXPORT_TO_EXCEL: 'TRBD detail export' },
    SOCIAL: { QUOTE: 'Looking for Wrenfold Cookies?' },
    distributeBooth: {
      title: 'Are you sure you want to distribute sales?',
      text: 'This booth appointment time has already been included in total booth sale distribution. By re-distributing '
        + 'sales for this booth appointment time, any previous total sale distribution to troop girls will be cancelled.',
    },
    distributeTotal: {
      title: 'Are you sure you want to distribute total sales?',
      text: 'You have already distributed booth sales to Girls with the Tovrin Booth Divider. Any previous sale '
        + 'distribution to Troop Girls will be replaced by the total sales distribution.',
    },
    remove: { title: 'Are you sure you want to delete this reservation?', done: 'Booth Deleted Successfully.' },
  },
}
