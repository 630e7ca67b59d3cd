/**
 * Holds the texts for dividing direct-ship sales: questions and warnings before a stored division
 * is changed, and messages after a success. The page hands them all to `Division` and itself picks
 * `divided` for a save and `cancelTotal` for a cancellation. This shared ending follows a comma in
 * both warnings that use it, hence its small first letter.
 */
const endsDivision = 'any previous sale distribution to Troop Girls will be cancelled.'

/**
 * The object goes whole to the constructor of `Division`, so a renamed key may concern more than
 * this page.
 */
export const directShipTexts = {
  editGirls: {
    title: 'Are you sure you want to edit Troop Girls for  troop online sales?',
    text: 'The packages sold for this troop direct ship have already been distributed to Troop Girls. '
      + `By editing the Girls, ${endsDivision}`,
  },
  saveAgain: 'The packages sold for the troop direct ship sales have already been distributed to Troop Girls. '
    + `By editing girls, ${endsDivision}`,
  clearAll: {
    title: 'Are you sure you want to clear all distributed sales?',
    text: 'Every girl\'s packages go back to 0. Nothing is saved until you have distributed them again.',
  },
  dividedAsWhole: 'Total Troop Direct Ship Orders have already been distributed. By re-distributing sales for all troop '
    + 'direct ship ordders, any previous total online sale distribution to troop girls will be cancelled.',
  complete: 'You have successfully distributed all of your packages. You can now save your Tovrin booth divider!',
  divided: 'Direct Ship sales via social link successfully distributed.',
  cancelTotal: 'Clearing the distribution will cancel any previous distributions of direct ship sales to Troop Girls.',
}
