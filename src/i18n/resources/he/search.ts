import type { Translation } from '../../textKeys';

export const search: Translation['search'] = {
  all: 'הכול',
  channels: 'ערוצים',
  clearHistory: 'ניקוי החיפושים האחרונים',
  failed: { message: 'שירות החיפוש לא עונה.', title: 'אי אפשר לחפש כרגע' },
  history: 'חיפושים אחרונים',
  movies: 'סרטים וסדרות',
  nothingFound: {
    message: 'כדאי לבדוק את האיות או לנסות מילה קצרה יותר.',
    title: 'לא נמצא דבר עבור ״{{searchText}}״',
  },
  recordings: 'הקלטות',
  reels: 'רילס',
  resultsFor: 'תוצאות עבור ״{{searchText}}״',
  search: 'חיפוש',
  searchPrompt: 'סרטים, סדרות, ערוצים',
  searchPromptWithoutChannels: 'סרטים, סדרות',
  showAll: 'הצגת הכול',
  tv: 'בטלוויזיה',
};
