import type { Translated } from '../../../textKeys';
import type { device as english } from '../../en/settings/device';

export const device: Translated<typeof english> = {
  ads: {
    ads: 'פרסום',
    adsSettings: 'המפרסמים מכירים את המכשיר הזה לפי מספר, ולא לפי שמכם.',
    limitAddTracking: 'הגבלת מעקב לצורכי פרסום',
    limitAddTrackingDescription: 'הצפייה שלכם לא תקבע אילו פרסומות יוצגו לכם.',
    resetAdvertisingId: 'התחלה מחדש עם מספר חדש',
    reset: 'החלפה',
    resetPopup: {
      title: 'להחליף את המספר?',
      subtitle: 'המפרסמים יראו בזה מכשיר חדש.',
      ok: 'החלפה',
      cancel: 'ביטול',
    },
    yourAdvertisingId: 'המספר הנוכחי שלכם',
  },
  help: 'עזרה',
  helpMessage: 'תשובות ומענה אישי תמצאו בכתובת',
  feedback: 'משוב',
  feedbackForm: {
    reason: 'במה מדובר?',
    selectTitle: 'בחירה',
    detailsPlaceholder: 'ספרו לנו עוד, אם תרצו',
    sendFeedback: 'שליחה',
    notAvailableMessage: 'לא ניתן לשלוח משוב כרגע.',
  },
  feedbackPopup: {
    success: {
      title: 'תודה',
      message: 'קיבלנו את המשוב שלכם.',
    },
    sendingError: {
      title: 'המשוב לא נשלח',
      message: 'משהו השתבש. נסו שוב.',
    },
  },
  inactivityTimeout: {
    title: 'עצירה אוטומטית',
    streamingInactivityTimeout: {
      title: 'עצירת השידור',
      description: 'כשאיש לא לחץ על מקש במשך הזמן הזה.',
    },
  },
};
