import type { Translation } from '../../textKeys';

export const deepLinking: Translation['deepLinking'] = {
  watchOn: 'צפייה באפליקציה אחרת',
  error: 'לא ניתן לפתוח את האפליקציה.',
};

export const laterDetails = {
  castAndCrew: 'שחקנים ויוצרים',
  cancelDownload: 'ביטול ההורדה',
  downloadComplete: 'הורד',
  extras: 'קדימונים',
  goBack: 'צפייה מההתחלה',
  selectChannel: 'איך לצפות?',
  moreLikeThis: 'עוד כמו זה',
  restartDownload: 'הורדה חוזרת',
  scheduleDownload: 'הורדה',
  seasons: 'פרקים',
  showMore: 'פרטים נוספים',
  watchRecording: 'צפייה בהקלטה',
};

export const mediaDetails: Translation['mediaDetails'] = {
  buy: 'רכישה',
  castAndCrew: 'שחקנים ויוצרים',
  castAndMore: 'שחקנים ועוד',
  contentNotAvailableMessage: 'התוכן אינו זמין כרגע.',
  countdown: 'מתחיל בעוד {{time}}',
  download: 'הורדה',
  downloaded: 'הורד',
  downloadFailed: 'הורדה חוזרת',
  downloading: 'ביטול ההורדה',
  episodes: 'פרקים',
  goBack: 'צפייה מההתחלה',
  keepFromExpiring: 'שמירה',
  notEntitled: 'אינו כלול במינוי שלך',
  notSubscribedMessage: 'הערוץ אינו כלול במינוי שלך.',
  related: 'קשורים',
  rent: 'השכרה',
  rental: {
    expiresWithin: 'ההשכרה מסתיימת בעוד',
    day_one: 'יום אחד',
    day_two: 'יומיים',
    day_other: '{{count}} ימים',
    hour_one: 'שעה אחת',
    hour_two: 'שעתיים',
    hour_other: '{{count}} שעות',
    lessThanHour: 'פחות משעה',
  },
  restart: 'מההתחלה',
  shareMessage: 'כדאי לראות: ”{{assetTitle}}“',
  trailers: 'קדימונים',
  watch: 'צפייה',
  watchList: 'הרשימה שלי',
  watchNow: 'צפייה עכשיו',
  watchRecording: 'צפייה בהקלטה',
};
