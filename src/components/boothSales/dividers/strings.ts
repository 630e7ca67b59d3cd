/**
 * Holds the wording of the questions, refusals and results on the two divider screens. Sentences
 * used more than once are constants that the two exported sets put together, so a change to one of
 * them reaches each text built from it. The tests look for parts of these texts on the screen and
 * have to change with them.
 */
const boothIsDivided = 'The packages sold for this booth have already been distributed to Troop Girls.'
const virtualIsDivided = 'The packages sold for the virtual booth sales have already been distributed to Troop Girls.'
/**
 * Begins in lower case and ends with the full stop: it completes a sentence opened by a "By ..."
 * clause, and nothing may follow it in that sentence.
 */
const endsDivision = 'any previous sale distribution to Troop Girls will be cancelled.'
const endsTransfers = 'any previous sales transfer to Troop Girls will be cancelled.'
/**
 * Serves both saving again and editing the sales, as either one ends the stored division.
 */
const byEditingSales = `${boothIsDivided} By editing the packages sold for this booth, ${endsDivision}`

export const boothTexts = {
  editGirls: {
    title: 'Are you sure you want to edit Troop Girls for this booth?',
    text: `${boothIsDivided} By editing the Girls for this booth, ${endsDivision}`,
  },
  saveAgain: byEditingSales,
  clearAll: {
    title: 'Are you sure you want to clear all distributed sales?',
    text: `${boothIsDivided} By clearing all distributed sales for this booth, ${endsDivision}`,
  },
  dividedAsWhole: 'This booth appointment time has already been included in total booth sale distribution. '
    + 'By re-distributing sales for this booth appointment time, any previous total sale distribution to troop girls '
    + 'will be cancelled.',
  editSales: { title: 'Are you sure you want to edit booth sales?', text: byEditingSales, no: 'Cancel', yes: 'Edit Sales' },
  loseSales: {
    title: 'Are you sure you want to clear and go back?',
    text: 'By continuing you will lose all existing booth sales, do you want to proceed?',
    no: 'Cancel',
    yes: 'Continue',
  },
  nothingSold: 'Your Booth Sale must have physical cookies sold in order to distribute to girls',
  cancelBooth: `${boothIsDivided} By cancelling this booth sale distribution, ${endsTransfers}`,
  cancelTotal: 'Total packages sold have already been distributed to Troop Girls. '
    + `By cancelling this total booth sale distribution, ${endsTransfers}`,
  // Names only the kinds of donation that were shared out. With `hasVirtual` alone it ends "T2G
  // transfers and Virtual Cookie Share transactions were created."
  divided: (hasVirtual: boolean, hasTracked: boolean) =>
    'You have successfully distributed the packages sold to troop girls; T2G transfers'
    + `${hasVirtual ? ' and Virtual Cookie Share' : ''} transactions were created`
    + `${hasTracked ? ', and Tracked Cookie Share was updated for each girl selected' : ''}.`,
}

/**
 * Smaller than the booth's set: `divided` is a plain string here, because the virtual booth's
 * result doesn't vary with donations.
 */
export const virtualBoothTexts = {
  editGirls: {
    title: 'Are you sure you want to edit Troop Girls for troop virtual booth sales?',
    text: `${virtualIsDivided} By editing the Girls, ${endsDivision}`,
  },
  saveAgain: `${virtualIsDivided} By editing girls, ${endsDivision}`,
  divided: 'You have successfully distributed the packages to the troop girls.',
}
