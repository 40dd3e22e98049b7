import type { Language } from '../language';

/** The operator's own wording, which clients lay over the texts that they ship. */
export const TRANSLATIONS = {
  en: {
    'cms.films': 'Films and series',
    'cms.epg': 'TV guide',
    'cms.watchlist': 'My list',
    'credentials.subtitle': 'Your channels, films and series are waiting.',
  },
  he: {
    'cms.films': 'סרטים וסדרות',
    'cms.epg': 'לוח שידורים',
    'cms.watchlist': 'הרשימה שלי',
    'credentials.subtitle': 'הערוצים, הסרטים והסדרות שלכם מחכים לכם.',
  },
} as const satisfies Record<Language, Record<string, string>>;
