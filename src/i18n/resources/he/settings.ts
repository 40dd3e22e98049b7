import type { Translation } from '../../textKeys';

export const settings: Translation['settings'] = {
  tooManyProfiles: 'אין בחשבון הזה מקום לפרופיל נוסף. יש למחוק פרופיל קודם.',
};
