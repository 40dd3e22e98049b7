export const cms = {
  home: 'Home',
  mainMenu: 'Main menu',
  epg: 'Guide',
  films: 'Films and series',
  livetv: 'Live TV',
  login: 'Sign in',
  'native-apps-games': 'Apps and games',
  'native-notifications': 'Notifications',
  pvr: 'Recordings',
  quit: 'Exit',
  search: 'Search',
  settings: 'Settings',
  watchlist: 'Watch list',
};

export const recommendations = {
  byGenre: { title: 'Because of what you watch', named: 'Because you watch {{genre}}' },
  moreLikeThis: { title: 'More like this', named: 'Because you watched {{movie}}' },
};
