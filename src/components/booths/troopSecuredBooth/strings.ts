export default {
  EN: {
    roles: [
      { code: 'TroopLeader', value: 'Troop Leader' },
      { code: 'TroopAssistantLeader', value: 'Troop Assistant Leader' },
      { code: 'TroopCookieManager', value: 'Troop Cookie Manager' },
      { code: 'TroopAssistantCookieManager', value: 'Troop Assistant Cookie Manager' },
    ],
    timeslots: {
      noBoothInfo: 'Please complete Booth Information so that you can request appointment times.',
      requestTimes: 'Please add appointment times for your booth.',
    },
    backLabel: {
      'reservation': 'To Troop Reservations',
      'manage-booths': 'To Manage Booths',
      'reviewTroopSecuredBooths': 'To Review Troop Secured Booths',
    } as Record<string, string>,
    sharing: 'Allow my Council to assign this booth to other Troops for appointment times my Troop cannot attend.',
    assign: {
      title: 'Are you sure you want to reassign this booth?',
      text: 'By reassigning this booth location to your Council, all appointment times requested will be transferred to '
        + 'Manage Booths. An email will be sent to Troop @p0 to notify them that they no longer manage this booth.',
    },
    success: {
      delete: 'Succesfully deleted time slot.',
      updateTimeSlot: 'Succesfully updated time slot.',
      createTimeslot: 'Succesfully created time slot.',
      createBooth: 'Succesfully requested troop secured booth.',
      assignToCouncil: 'Succesfully assigned booth to council',
    },
    errors: {
      delete: 'Failed to delete time slot.',
      update: 'Failed to update time slot.',
      createBooth: 'Failed to request troop secured booth.',
      invalidStartTime: 'Start date cannot be after the end date.',
      assignToCouncil: 'Failed to assign booth to council',
    },
    validation: {
      role: 'Please select a valid role for Troop Contact.',
      address: 'Address details must not be empty.',
      storeDetails: 'Please provide a store name.',
      locationContact: 'Location contact details must not be empty.',
    },
  },
}
