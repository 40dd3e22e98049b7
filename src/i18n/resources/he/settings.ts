import type { Translation } from '../../textKeys';

export const settings: Translation['settings'] = {
  noSubtitles: 'ללא',
  originalLanguage: 'שפת המקור',
  teletext: 'טלטקסט',
  tooManyProfiles: 'אין בחשבון הזה מקום לפרופיל נוסף. יש למחוק פרופיל קודם.',
};
