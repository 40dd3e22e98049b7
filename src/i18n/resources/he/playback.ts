import type { Translation } from '../../textKeys';

export const playback: Pick<Translation, 'playbackError' | 'tvScreen'> = {
  playbackError: {
    title: 'תקלה בניגון',
    unexpectedErrorTitle: 'משהו השתבש בזמן הניגון. נסו שוב.',
    accessDenied: { title: 'לא ניתן לפתוח את הערוץ', message: 'לא הצלחנו לקבל גישה אליו. נסו שוב או בחרו ערוץ אחר.' },
    channelNotAvailable: { title: 'הערוץ אינו זמין', message: 'הערוץ אינו נמצא כרגע ברשימת הערוצים שלכם.' },
    concurrencyLimitation: { title: 'יותר מדי מסכים בו־זמנית', message: 'הפסיקו את הצפייה במכשיר אחר ונסו שוב.' },
    httpTimeout: { message: 'השידור מתעכב יותר מדי. נסו שוב.' },
    locationForbidden: { title: 'לא זמין במיקום זה', message: 'לא ניתן לצפות בערוץ מהמקום שבו אתם נמצאים.' },
    networkRequestFailed: { message: 'לא הצלחנו להתחבר לשירות. בדקו את החיבור ונסו שוב.' },
    noAuthorization: { title: 'לא כלול במינוי', message: 'המינוי שלכם אינו כולל את הערוץ הזה.' },
    notViewableOnDevice: { title: 'לא זמין במכשיר זה', message: 'לא ניתן לנגן כאן את הערוץ. בחרו ערוץ אחר.' },
    sourceCorrupted: { title: 'לא ניתן להציג את השידור', message: 'השידור מגיע פגום, או בפורמט שהמכשיר אינו מנגן.' },
    sourceError: { title: 'השידור נקטע', message: 'יש תקלה אצלנו. נסו שוב בעוד רגע.' },
    sourceMetadataCorrupted: { title: 'לא ניתן לקרוא את השידור', message: 'יש תקלה אצלנו. נסו שוב בעוד רגע.' },
    sourceMissing: { title: 'אין שידור', message: 'הערוץ אינו משדר כרגע. נסו שוב מאוחר יותר.' },
    vpnForbidden: { title: 'לא זמין דרך VPN', message: 'כבו את ה־VPN או את שרת הפרוקסי ונסו שוב.' },
  },
  tvScreen: {
    blockedTitle: 'נעול על ידי בקרת הורים',
    blockedMessage: 'התוכנית אינה מתאימה לפרופיל שלכם. בחרו ערוץ אחר.',
    blockedUnknownMessage: 'לא ידוע מה משודר כרגע, ולכן השידור מוסתר.',
    channelDown: 'הערוץ הקודם',
    channelUp: 'הערוץ הבא',
    live: 'שידור חי',
    lockedProgramme: 'תוכנית נעולה',
    noProgramme: 'אין מידע על התוכנית',
    pressForSound: 'לחצו על אישור להפעלת הקול',
    radio: 'רדיו',
    tapForSound: 'הקישו להפעלת הקול',
  },
};
