/**
 * Keeps the texts of the initial order screens by language, with the ES set built from the EN one
 * and a few texts replaced.
 */
const EN = {
  status: { initialOrder: 'Initial Order', troop: 'Troop:', orderNumber: 'Order Number:', total: 'Total' },
  review: { deadline: 'Troop Order Deadline:', readyForReview: 'READY FOR REVIEW' },
  viewCtrl: { buildOrderBy: 'Build Order By:', measureBy: 'Measure By:', cases: 'Cases', packages: 'Packages' },
  orderInfo: { totalCases: 'TOTAL CASES:', totalOrderValue: 'TOTAL ORDER VALUE:' },
  delivery: {
    deliveryDetails: 'Delivery Appointment Details',
    appointment: 'Appointment',
    details: 'Details',
    changeDelivery: 'Edit Delivery Location',
    saveFirst: 'Please save any changes you made to your order before editing your delivery location.',
  },
}

/**
 * A spread copies one level, so a group that changes a text must spread its English group first,
 * or its other texts would be lost.
 */
export const strings = {
  EN,
  ES: {
    ...EN,
    status: { ...EN.status, initialOrder: 'Initial Order:' },
    delivery: { ...EN.delivery, changeDelivery: 'Change Delivery Appointment' },
  },
}
