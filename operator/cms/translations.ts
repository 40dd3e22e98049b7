import type { Language } from '../language';

/** The operator's own wording, which clients lay over the texts that they ship. */
export const TRANSLATIONS: Readonly<Record<Language, Readonly<Record<string, string>>>> = {
  en: { 'cms.films': 'Films and series', 'cms.epg': 'TV guide', 'cms.watchlist': 'My list' },
  he: { 'cms.films': 'סרטים וסדרות', 'cms.epg': 'לוח שידורים', 'cms.watchlist': 'הרשימה שלי' },
};
