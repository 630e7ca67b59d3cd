/**
 * Holds the wording of the recognition items upload; the controller takes its labels, headings and
 * alerts from EN. The sentence about the error report is shared by the instructions, the completed
 * text and the error text, so a change here reaches all three. Several texts contain tags and must
 * be rendered as HTML to show their emphasis. The 500 MB in LIST_LINE3 is prose: the limit applied
 * is the controller's MAX_FILE_SIZE_IN_BYTE, and the two must change together. PROCESSING and
 * SUCCESS end without a colon because the controller joins the file name to them with one.
 */
const errorReport = 'Any errors will be identified in the file attached in the email. Correct these errors in the file and upload again.'

/** The instructions carry their own emphasis. */
export default {
  EN: {
    LABEL: { UPLOAD_ITEMS: 'Upload Items', MANAGE_ITEMS: 'Manage Items' },
    INSTRUCTION: {
      PARAGRAPH1: 'To upload recognition items, select a <strong>zip folder</strong> with the following items:',
      PARAGRAPH2: {
        LIST_LINE1: 'An <strong>.xlsx file</strong> with the recognitions items',
        LIST_LINE2: 'Recognition item <strong>images</strong> in JPEG or PNG',
        LIST_LINE3: 'The zip folder cannot exceed <em>500 MB</em>',
      },
      PARAGRAPH3: `You will receive an email confirmation when the upload is complete. ${errorReport}`,
      PARAGRAPH4: 'The upload might take a while, you may navigate away from this screen to do other work in Biscova.',
      UPLOAD_STEP: 'After selecting the file, the upload will begin and it will be a 2 steps process. '
        + 'Step 1 will be to transmit the file to the server, which may take a while depending on the file size and network speed. '
        + 'A progress bar will appear below to show the progress of the file transmission.  '
        + '<strong>You should not navigate away from this screen until this file transmission step is complete.</strong>',
    },
    COMPLETED: {
      PARAGRAPH1: `Your folder has been uploaded successfully.  An email confirmation has been sent. ${errorReport}`,
      PARAGRAPH2: 'To add new recognition items, please select a new zip folder to upload the recognition items.',
      SUMMARY: {
        TOTAL_ITEMS: 'Total number of items to be uploaded',
        TOTAL_UPLOADED: 'Total number of items successfully uploaded',
        TOTAL_ERRORS: 'Total number of items with errors',
      },
    },
    PROGRESS: {
      HEADING: { QUEUED: 'Queued for processing...', PROCESSING: 'Processing', SUCCESS: 'Upload completed for', FAILED: 'Upload failed' },
      LABEL: { COMPLETE: 'Complete', REASON: 'Reason' },
    },
    ERROR: { PARAGRAPH1: `There is error in the upload.  An email confirmation has been sent. ${errorReport}` },
    ALERT: { FILE_TYPE: 'The selected file type is invalid.', FILE_SIZE: 'The selected file exceeds the maximum size limit.' },
  },
}
