import type { Translation } from '../../textKeys';

export const common: Translation['common'] = {
  back: 'חזרה',
  cancel: 'ביטול',
  close: 'סגירה',
  errorCode: 'קוד שגיאה: {{code}}',
  ok: 'אישור',
  retry: 'ניסיון נוסף',
};
