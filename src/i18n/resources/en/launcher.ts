/** Where the application is the home screen of its device. */
export const launcher = {
  notifications: {
    headline: 'Notifications',
    dismissAll: 'Dismiss all',
    new: 'New',
    old: 'Earlier',
    dismiss: 'Dismiss',
    empty: 'There are no notifications',
    emptyHint: 'Messages from this device and its apps appear here.',
  },
};

export const appsGames = {
  apps: 'Apps',
  games: 'Games',
};
