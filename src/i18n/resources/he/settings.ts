import type { Translation } from '../../textKeys';

export const settings: Translation['settings'] = {
  noSubtitles: 'ללא',
  originalLanguage: 'שפת המקור',
  signOutQuestion: 'להתנתק במכשיר הזה?',
  teletext: 'טלטקסט',
  tooManyProfiles: 'אין בחשבון הזה מקום לפרופיל נוסף. יש למחוק פרופיל קודם.',
  closedCaptions: 'כתוביות לכבדי שמיעה',
};
