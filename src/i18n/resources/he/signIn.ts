import type { Translation } from '../../textKeys';

export const laterCredentials = {
  continue: 'המשך',
  fill: 'כניסה עם חשבון בדיקה',
  goBack: 'חזרה',
  handsFree: 'המכשיר הזה נכנס לחשבון בעצמו.',
  registrationNotAvailable: {
    message: 'כדי לפתוח חשבון, פנו לשירות הלקוחות.',
    title: 'חשבונות חדשים',
  },
  sessionTransfer: {
    failed: {
      message: 'קבלו קוד חדש במסך האחר ונסו שוב.',
      title: 'המכשיר האחר לא נכנס לחשבון',
    },
    finished: {
      message: 'הוא ימשיך בעצמו בעוד רגע.',
      title: 'המכשיר האחר נכנס לחשבון',
    },
  },
  userCode: 'קוד',
  userCodeMessage: {
    confirmMessage: 'ודאו שזה הקוד שמופיע במסך האחר.',
    enterMessage: 'הזינו את הקוד שמופיע במסך האחר.',
    title: 'כניסה במכשיר אחר',
  },
  windowBlocked: 'הדפדפן חסם את חלון הכניסה. אפשרו חלונות קופצים בדף הזה ונסו שוב.',
};

export const appStoreBanner: Translation['appStoreBanner'] = {
  accountSettings: 'הגדרות החשבון',
  downloadNow: 'להורדת האפליקציה',
};
