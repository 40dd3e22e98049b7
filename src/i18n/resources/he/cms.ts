import type { Translation } from '../../textKeys';

export const cms: Translation['cms'] = {
  home: 'בית',
  mainMenu: 'תפריט ראשי',
  epg: 'לוח שידורים',
  films: 'סרטים וסדרות',
  livetv: 'שידור חי',
  login: 'כניסה',
  'native-apps-games': 'אפליקציות ומשחקים',
  'native-notifications': 'התראות',
  pvr: 'הקלטות',
  quit: 'יציאה',
  search: 'חיפוש',
  settings: 'הגדרות',
  watchlist: 'רשימת צפייה',
};

export const recommendations: Translation['recommendations'] = {
  byGenre: { title: 'עוד בז׳אנר {{genre}}', unnamed: 'לפי מה שצפיתם' },
  moreLikeThis: { title: 'כי צפיתם ב״{{movie}}״', unnamed: 'עוד בסגנון' },
};
