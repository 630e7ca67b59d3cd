/**
 * Holds the English names of the transfer types by code, and the labels of the form; receipt
 * labels are picked by their key's ending "_label".
 */
export const strings = {
  EN: {
    transfer_type: {
      G2G: 'Girl to Girl',
      C2C: 'Cupboard to Cupboard',
      T2C: 'Troop to Cupboard',
      T2T: 'Troop to Troop',
      C2T: 'Cupboard to Troop',
      G2T: 'Girl to Troop',
      T2G: 'Troop to Girl',
    } as Record<string, string>,
    transfer_type_label: 'TYPE OF TRANSFER:',
    transfer_receipt_label: 'Receipt Number',
    r2v_label: 'R2V ticket number',
  },
}
