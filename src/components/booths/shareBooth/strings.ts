/**
 * Holds the English texts of the share page. Some sentences are cut into parts that are read in
 * order, so a changed part must still fit its neighbours. {value} marks the place of a troop or a
 * number.
 */
export default {
  EN: {
    HEADER: {
      TITLE: { PART_1: 'Looking for Wrenfold Cookies?', PART_2: 'Visit booths from', PART_3: 'Troop {value}!' },
      BODY: 'Your purchase supports local girls, who choose for themselves how to invest what they earn. It powers new '
        + 'skills, adventures and opportunities, from educational trips and community projects to financial literacy.',
      ACTION: 'Want to check out other Wrenfold booth sales coming up?',
      PLEASE_VISIT: 'Please visit:',
    },
    NO_BOOTHS: {
      TITLE: { PART_1: 'There are no Wrenfold Cookie Booths for', PART_2: 'Troop {value} available at this time.' },
    },
    LABEL: { AVAILABLE: { PART_1: 'There are', PART_2: '{value} Booth sales', PART_3: 'coming up' }, VIEW_MAP: 'View Map' },
  },
}
