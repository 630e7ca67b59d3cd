/**
 * Holds the English texts of the form that downloads ACH data, grouped by where they appear:
 * labels, placeholders, alerts, the note about the email and the two ways to count council
 * proceeds. The star at the end of a label is part of the text. The warnings state limits, such as
 * 0-100 for the sweep percentage, but enforce nothing, so a changed limit needs a changed check as
 * well. The codes of the proceeds are strings: 'false' is truthy in a condition and has to be
 * compared as text. Key spelling differs between alerts: LOST_CHOICE has a lowercase title,
 * DOWNLOAD_COMPLETE an uppercase TITLE.
 */
export default {
  EN: {
    LABEL: {
      SECTION: 'Report Criteria',
      COUNCIL: 'Council',
      DISTRICT: 'District *',
      SERVICE_UNIT: 'Service Unit *',
      TROOP: 'Troop *',
      SWEEP: 'Sweep Percentage',
      CUT_OFF: 'Balance Cut off Date *',
      SEND_EMAIL: 'Send Email (Check box to enter withdrawal date and complete notification process)',
      WITHDRAWAL: 'ACH Withdrawal Date *',
      COMMENTS: 'Additional comments',
      DOWNLOAD: 'Download ACH Data',
    },
    PLACEHOLDER: {
      DISTRICT: 'Filter by Districts or All Districts',
      SERVICE_UNIT: 'Filter by Service Units or All ServiceUnits',
      TROOP: 'Filter by Troops or All Troops',
      COMMENTS: 'Type here (500 Characters max)',
    },
    ALERT: {
      WARNING: {
        OPEN_BOX: 'Please press OK or Cancel in the open list first.',
        SWEEP: 'You must provide Sweep Percentage (0-100).',
        CUT_OFF: 'Balance Cut off Date is mandatory and must not be a future date.',
        WITHDRAWAL: 'ACH Withdrawal Date is mandatory and must not be a past date.',
      },
      LOST_CHOICE: {
        title: 'Download for all troops?',
        text: 'The service units or troops that you had chosen are not in their lists now. '
          + 'Without them, the money is drawn from all troops of the districts and service units that are still chosen.',
      },
      NO_PREFERENCES: 'The council\'s preferences could not be loaded, and the amounts depend on them.',
      SPINNER_ACH: 'Downloading ACH Data.  Please wait...',
      DOWNLOAD_COMPLETE: { TITLE: 'Download ACH process has completed.' },
      OK: 'OK',
    },
    SEND_EMAIL: {
      DESCRIPTION: 'You will be sending an email to the troop contacts notifying them of the amount being withdrawn '
        + 'from their accounts on the specified ACH Withdrawal date.',
    },
    COUNCIL_PROCEEDS: {
      NET: { code: 'false', value: 'Sales minus Troop Proceeds (Net)' },
      GROSS: { code: 'true', value: 'Total Sales (Gross)' },
    },
  },
}
