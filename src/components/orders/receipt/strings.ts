/**
 * Holds the English unit names that a receipt prints, keyed by unit code.
 */
export const strings = {
  EN: {
    uom: { CASES: 'CASES', PACKAGES: 'PACKAGES', CASES_PACKAGES: 'CASES / PACKAGES' },
  },
}
