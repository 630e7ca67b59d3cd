export default {
  EN: {
    Grid: {
      ACTIVE: 'Active',
      ROLE: 'Role',
      POSITION: 'Position',
      DESCRIPTION: 'Description',
      FIRSTNAME: 'First Name',
      LASTNAME: 'Last Name',
      USERNAME: 'Username',
      STATUS: 'Status',
      ID: 'ID',
      EMPTY: 'Nobody to show. Choose whom to list under "Refine Search", then apply it.',
    },
    Labels: {
      ADD_USER: 'Add New User',
      GLOBAL_PERMISSIONS: 'Manage Global Permission',
      RESET_USER_PERMISSION: 'Reset User Permissions',
      MANAGE_SELECTED_USERS: 'Manage Selected Users...',
      USER_PERMISSIONS: 'User Permissions',
      REPORT_PERMISSIONS: 'Report Permissions',
      DELETE_USERS: 'Delete User',
      SEND_REGISTRATION_INFORMATION: 'Send Registration Email',
      MARK_AS_REGISTERED: 'Set User Status to Registered',
      GET_REGISTRATION_LINK: 'Retrieve Registration Link',
      SEND_REGISTRATION: 'Send Registration',
    },
    Messages: {
      SELECT_USERS: 'Please select one or more users to manage.',
      SELECT_USERS_WITH_SAME_ROLE: 'Please select users with same roles to manage permission.',
      REPORT_PERMISSION_NOT_ALLOWED: 'Report Permission is not available for girl users.',
      SELECT_UNREGISTERED_USERS: 'Please select one or more unregistered users to send registration email.',
      DELETE_SELECTED_USERS: 'Are you sure you want to delete the @p0 selected user accounts?',
      DELETE_SELECTED_BATCH: 'You have selected to delete @p0 users. '
        + `Due to the volume of data, the selected user accounts will be queued for processing.

You will be able to view the progress of your submitted job in the 'View Submitted Jobs' screen.

Are you sure you want to delete the @p0 selected users?`,
      SEND_REGISTRATION_INFO: `You have selected to send registration email to @p0 unregistered users.

The selected user accounts will be queued for processing.  You may nagivate away from this screen to do other work.

You will be able to view the progress of your submitted job in the 'View Submitted Jobs' screen.

Are you sure you want to send registration email to the @p0 unregistered users?`,
      MARK_AS_REGISTERED: 'Are you sure you want to update the @p0 selected user\'s status to Registered?',
      RESET_PERMISSIONS: 'You are about to reset all permissions for all Users in your Council '
        + 'to the default permission of their Roles and Positions.  '
        + 'Note: This will not affect Council Roles and Positions. Do you want to proceed??',
      TOO_MANY_LINKS: 'Please select no more than @p0 users to retrieve their registration links.',
      RESETTING_PERMISSIONS: 'Please wait while we reeset user permissions...',
      LISTS_FAILED: 'The choices for this user could not be loaded. Please try again.',
    },
  },
}
