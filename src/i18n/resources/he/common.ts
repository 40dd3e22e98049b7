import type { Translation } from '../../textKeys';

export const common: Translation['common'] = {
  back: 'חזרה',
  cancel: 'ביטול',
  close: 'סגירה',
  error: 'משהו השתבש',
  errorCode: 'קוד שגיאה: {{errorCode}}',
  noInternetConnectionMessage: 'בדקו את חיבור הרשת של המכשיר ונסו שוב.',
  noInternetConnectionTitle: 'אין חיבור לאינטרנט',
  ok: 'אישור',
  retry: 'ניסיון נוסף',
  tryAgain: 'נסו שוב',
};
