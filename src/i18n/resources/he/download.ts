import type { Translation } from '../../textKeys';

export const download: Translation['download'] = {
  cancelPopup: {
    title: 'לבטל את ההורדה?',
    subtitle: 'מה שהורד עד כה יימחק.',
    ok: 'ביטול ההורדה',
    close: 'המשך ההורדה',
  },
  deletePopup: {
    title_one: 'למחוק הורדה אחת?',
    title_two: 'למחוק שתי הורדות?',
    title_other: 'למחוק {{count}} הורדות?',
    subtitle_one: 'אפשר להוריד שוב כל עוד התוכן זמין.',
    subtitle_two: 'אפשר להוריד שוב כל עוד התוכן זמין.',
    subtitle_other: 'אפשר להוריד שוב כל עוד התוכן זמין.',
  },
  downloadSection: 'הורדות',
  empty: 'אין כאן הורדות',
  emptyHint: 'את מה שתורידו אפשר לראות גם בלי חיבור לאינטרנט.',
  errors: {
    boInvalidAuthentication: {
      title: 'יש להיכנס מחדש',
      message: 'תוקף הכניסה פג.',
    },
    deviceStorageLow: {
      title: 'אין מקום פנוי',
      message: 'כדי להמשיך להוריד יש למחוק משהו מהמכשיר.',
    },
    downloadDeviceAndProviderLimit: {
      title: 'יותר מדי הורדות',
      message: 'במכשיר הזה כבר נמצאות כל ההורדות המותרות מספק זה. יש למחוק אחת ולנסות שוב.',
    },
    downloadDeviceLimit: {
      title: 'יותר מדי הורדות',
      message: 'במכשיר הזה כבר נמצאות כל ההורדות המותרות. יש למחוק אחת ולנסות שוב.',
    },
    downloadDevicesLimit: {
      title: 'יותר מדי מכשירים',
      message: 'כבר יש הורדות במספר המכשירים המרבי. מחקו את ההורדות באחד מהם ונסו שוב.',
    },
    downloadTitleLimit: {
      title: 'כבר הורד',
      message: 'התוכן נמצא במכשיר אחר שלכם. יש למחוק אותו שם ולנסות שוב.',
    },
    generic: {
      title: 'ההורדה לא הצליחה',
      message: 'משהו השתבש. כדאי לנסות שוב.',
    },
    playbackEntitlementIssue: {
      title: 'ההורדה לא הצליחה',
      message: 'התוכן אינו כלול במינוי שלכם.',
    },
    playbackLocationForbidden: {
      title: 'לא זמין כאן',
      message: 'אי אפשר להוריד את התוכן במקום שבו נמצאים כעת.',
    },
    playbackVPNForbidden: {
      title: 'לא זמין דרך VPN',
      message: 'יש לכבות את ה־VPN ולנסות שוב.',
    },
  },
  notifications: {
    downloadComplete: 'מוכן לצפייה',
    downloadInProgress: 'בהורדה: {{progress}}%',
  },
  restartPopup: {
    title: 'להוריד שוב?',
    subtitle: 'ההורדה נכשלה.',
    ok: 'הורדה חוזרת',
    close: 'לא עכשיו',
  },
};
