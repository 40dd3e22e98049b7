export const menu = {
  header: 'Settings',
  profile: 'Profile',
  account: 'Account',
  system: 'System',
  myAccount: 'My account',
  androidSettings: 'Device settings',
  shareLogs: 'Share logs',
  subscriptions: 'Subscriptions',
  additionalSubscriptions: 'More subscriptions',
  logout: 'Sign out',
};
