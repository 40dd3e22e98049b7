import type { Translation } from '../../textKeys';

export const chromecast: Translation['chromecast'] = {
  deviceSelectionPopup: {
    title: 'צפייה במסך אחר',
  },
  languageSelection: {
    title: 'שמע וכתוביות',
  },
  moreActionPopup: {
    close: 'סגירה',
    deviceTitle: 'מחובר אל',
    disconnect: 'ניתוק',
    volumeTitle: 'עוצמת קול',
  },
  parentalControl: {
    cancelButton: 'הפסקת הצפייה',
    description: 'התוכן שמוקרן בטלוויזיה נעול על ידי בקרת הורים. כדי להמשיך יש להזין קוד.',
    neutralButton: 'הזנת קוד',
    title: 'נעול',
  },
  remoteControl: {
    connecting: 'מתחבר אל ',
    mediaSending: 'שולח אל ',
  },
  watchThere: 'לצפייה במסך {{name}}',
  error: {
    title: 'השידור למסך נכשל',
    message: 'לא הצלחנו לשלוח את התוכן לטלוויזיה. נסו שוב.',
  },
};
