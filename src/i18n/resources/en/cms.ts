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
  byGenre: { title: 'Because you watch {{genre}}', unnamed: 'Because of what you watch' },
  moreLikeThis: { title: 'Because you watched {{movie}}', unnamed: 'More like this' },
};
