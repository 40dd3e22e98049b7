import type { Translated } from '../../../textKeys';
import type { developer as english, diagnosticTools as englishTools } from '../../en/settings/developer';

export const developer: Translated<typeof english> = {
  appVersion: 'גרסה',
  backoffice: 'בק אופיס',
  backofficeMessage: 'אחרי החלפה יש להיכנס מחדש.',
  developerMode: 'מצב מפתחים',
  developerModeVerbose: {
    title: 'יומנים מלאים',
    message: 'רשומות ארוכות אינן נחתכות. האפליקציה תהיה איטית יותר.',
  },
  developerModePlayerLogs: {
    title: 'יומני נגן',
    message: 'הנגן רושם כל פעולה. האפליקציה תהיה איטית יותר.',
  },
  profilers: {
    title: 'מדידת ביצועים',
    message: 'היומן מציג כמה זמן נמשכת כל פעולה.',
  },
  profileJS: {
    title: 'מדידת סקריפטים',
    message: 'מתעדת את פעולת הסקריפטים עד לכיבוי.',
  },
  pagoraComponentStackProfiler: {
    title: 'עמודים',
    message: 'כמה זמן נטענות השורות של עמוד.',
  },
  navigationProfiler: {
    title: 'ניווט',
    message: 'כמה זמן נפתח מסך.',
  },
  framerate: {
    title: 'קצב פריימים',
    message: 'כמה פריימים בשנייה המכשיר הזה מציג.',
  },
  overscan: {
    title: 'שולי המסך',
    message: 'מסגרת אדומה מסמנת את מה שטלוויזיה עלולה לחתוך.',
  },
  displayPlaybackStatistics: 'נתוני ניגון מעל התמונה',
  shareNotificationsToken: {
    title: 'אסימון התראות',
    copy: 'העתקה',
    copyMessage: 'בעזרתו אפשר לשלוח הודעת בדיקה למכשיר הזה.',
    copySuccess: 'האסימון הועתק',
    copyError: 'לא ניתן להעתיק את האסימון.',
    getTokenError: 'למכשיר הזה אין אסימון כרגע.',
  },
  zvfdOverride: {
    sectionTitle: 'עקיפת הגדרות',
    show: 'הצגה',
    hide: 'הסתרה',
    pendingChanges: 'יש שינויים שממתינים להפעלה מחדש.',
    reloadApp: 'הפעלה מחדש',
    searchEntries: 'חיפוש הגדרה',
    inputPlaceholder: 'לפחות {{inputMinCharactersCount}} אותיות',
    more_one: 'יש עוד אחת. הקלידו אות נוספת.',
    more_other: 'יש עוד {{count}}. הקלידו אות נוספת.',
    overrideValue: 'נעקף',
    pendingValue: 'אחרי הפעלה מחדש',
    restoreOriginalValue: 'הערך המקורי אחרי הפעלה מחדש',
    restore: 'שחזור',
    edit: 'עריכה',
    notSupportedValue: 'לא ניתן לשנות כאן ערך מהסוג הזה.',
  },
};

export const diagnosticTools: Translated<typeof englishTools> = {
  diagnostics: {
    title: 'אבחון',
    show: 'הצגה',
    hide: 'הסתרה',
    enterPin: 'הזינו את קוד האבחון',
    enterPinError: 'הקוד אינו נכון.',
  },
  brandingChange: {
    title: 'עיצוב',
    button: 'החלפה',
    inputLabel: 'שם העיצוב',
    settingBrandingError: 'לא ניתן לטעון את העיצוב ״{{brand}}״.',
  },
};
