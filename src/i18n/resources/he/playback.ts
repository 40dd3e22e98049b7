import type { Translation } from '../../textKeys';

export const playback: Pick<
  Translation,
  | 'drmLicenseServerError'
  | 'mediaPlayer'
  | 'player'
  | 'playbackError'
  | 'playbackRestore'
  | 'ppv'
  | 'tvScreen'
  | 'zapper'
> = {
  drmLicenseServerError: {
    title: 'לא ניתן לפתוח את התוכן המוגן',
    deviceLimitReached: 'התוכן נפתח ביותר מדי מכשירים.',
    entitlementError: 'המינוי שלכם אינו כולל את התוכן הזה.',
    geoblocking: 'לא ניתן לצפות בו מהמקום שבו אתם נמצאים.',
    invalidSession: 'תוקף הרשאת הצפייה פג. נסו שוב.',
    preconditionFailed: 'אי אפשר לנגן אותו במכשיר הזה.',
    unavailable: 'אי אפשר לפתוח אותו כרגע. נסו שוב בעוד רגע.',
    unknownContent: 'אין לנו כרגע רישיון לתוכן הזה.',
  },
  mediaPlayer: {
    adBreak: 'פרסומת {{index}} מתוך {{numberOfAds}}',
    addToWatchList: 'הוספה לרשימת הצפייה',
    liveEventPopup: {
      earlyEnd: 'האירוע הסתיים מוקדם מהמתוכנן.',
      waitForLive: 'השידור החי הופסק. אנא המתינו, הוא יימשך בקרוב.',
    },
    moreActions: 'עוד',
    removeFromWatchList: 'הסרה מרשימת הצפייה',
    shareMessage: 'צפו ב״{{assetTitle}}״',
  },
  player: {
    controls: {
      episodes: 'פרקים',
      fastForward: 'קדימה',
      fullscreen: 'מסך מלא',
      goToLive: 'לשידור החי',
      guide: 'לוח שידורים',
      info: 'מידע',
      language: 'שפות',
      pause: 'השהיה',
      pictureInPicture: 'תמונה בתוך תמונה',
      play: 'ניגון',
      position: 'מיקום',
      restart: 'מההתחלה',
      rewind: 'אחורה',
      share: 'שיתוף',
      show: 'הצגת לחצני הנגן',
      volume: 'עוצמת קול',
    },
  },
  playbackRestore: {
    playbackWillNotBeRestored: 'לא הצלחנו לחדש את הצפייה. נסו שוב.',
    restoringPlayback: 'ממשיכים לנסות…',
  },
  ppv: {
    paywallHeader: 'צפייה בתשלום',
    paywallMessage: 'כדי לצפות באירוע צריך לרכוש אותו.',
  },
  playbackError: {
    title: 'תקלה בניגון',
    unexpectedErrorTitle: 'משהו השתבש בזמן הניגון. נסו שוב.',
    accessDenied: { title: 'לא ניתן לפתוח את התוכן', message: 'לא הצלחנו לקבל גישה אליו. נסו שוב או בחרו תוכן אחר.' },
    channelNotAvailable: { title: 'הערוץ אינו זמין', message: 'הערוץ אינו נמצא כרגע ברשימת הערוצים שלכם.' },
    concurrencyLimitation: { title: 'יותר מדי מסכים בו־זמנית', message: 'הפסיקו את הצפייה במכשיר אחר ונסו שוב.' },
    drmSessionError: { title: 'לא ניתן לפתוח את התוכן המוגן', message: 'ההגנה מפני העתקה נכשלה במכשיר זה.' },
    entitlementCheckError: { title: 'לא הצלחנו לבדוק את המינוי', message: 'נסו שוב בעוד רגע.' },
    hdcpError: 'המסך או הכבל שלו אינם תומכים בהגנה מפני העתקה.',
    httpNotFound: { message: 'לא מצאנו את התוכן. ייתכן שהוסר.' },
    httpTimeout: { message: 'השידור מתעכב יותר מדי. נסו שוב.' },
    locationForbidden: { title: 'לא זמין במיקום זה', message: 'לא ניתן לצפות בתוכן מהמקום שבו אתם נמצאים.' },
    networkRequestFailed: { message: 'לא הצלחנו להתחבר לשירות. בדקו את החיבור ונסו שוב.' },
    noAuthorization: { title: 'לא ניתן לצפות בזה כרגע', message: 'המינוי שלכם אינו כולל את התוכן הזה.' },
    notEntitled: { title: 'לא כלול במינוי', message: 'המינוי שלכם אינו כולל את התוכן הזה.' },
    notViewableOnDevice: { title: 'לא זמין במכשיר זה', message: 'לא ניתן לנגן כאן את התוכן. בחרו תוכן אחר.' },
    sourceCorrupted: { title: 'לא ניתן להציג את השידור', message: 'השידור מגיע פגום, או בפורמט שהמכשיר אינו מנגן.' },
    sourceError: { title: 'השידור נקטע', message: 'יש תקלה אצלנו. נסו שוב בעוד רגע.' },
    sourceMetadataCorrupted: { title: 'לא ניתן לקרוא את השידור', message: 'יש תקלה אצלנו. נסו שוב בעוד רגע.' },
    sourceMissing: { title: 'אין מה להציג', message: 'התוכן אינו זמין כרגע. נסו שוב מאוחר יותר.' },
    sourceNotAvailable: { title: 'לא זמין', message: 'התוכן אינו זמין לכם לצפייה כרגע.' },
    stoppedByDevice: { title: 'המכשיר עצר את הניגון', message: 'כדי להמשיך לצפות, נסו שוב.' },
    unavailableChannelByPolicy: {
      title: 'הערוץ אינו זמין כאן',
      message: 'לא ניתן לצפות בו במכשיר זה או מהמקום שבו אתם נמצאים. בחרו ערוץ אחר.',
    },
    vpnForbidden: { title: 'לא זמין דרך VPN', message: 'כבו את ה־VPN או את שרת הפרוקסי ונסו שוב.' },
    deviceRevoked: { title: 'המכשיר הוסר', message: 'הוא אינו שייך עוד לחשבון שלכם. היכנסו שוב כדי לצפות בו.' },
    invalidContent: { title: 'לא ניתן לנגן את התוכן', message: 'יש תקלה אצלנו. בחרו תוכן אחר.' },
    noAccess: { title: 'אין גישה לערוץ', message: 'המינוי או הכרטיס החכם שלכם אינם כוללים אותו.' },
    noChannelsAvailable: { title: 'אין ערוצים', message: 'אין כרגע ערוצים ברשימה שלכם.' },
    noSignal: { title: 'אין קליטה', message: 'בדקו את כבל האנטנה של המכשיר.' },
    offlineLicenseExpired: { title: 'תוקף ההורדה פג', message: 'הורידו שוב כדי לצפות.' },
    sessionContentNotPlayable: { title: 'לא ניתן לנגן כרגע', message: 'ייתכן שהתוכן יחזור מאוחר יותר.' },
    sessionGeneralError: { title: 'תקלה בניגון', message: 'לא הצלחנו להתחיל. נסו שוב.' },
    sessionNoAsset: { title: 'לא מצאנו את התוכן', message: 'ייתכן שהוסר.' },
    sessionNoContent: { title: 'אין מה להציג', message: 'אין לתוכן הזה וידאו כרגע.' },
    pellagon: {
      cplLimitReached: { message: 'יותר מדי מכשירים צופים בו־זמנית. הפסיקו את הצפייה במכשיר אחר ונסו שוב.' },
      cplNetworkRestriction: { message: 'לא ניתן לצפות בתוכן מהרשת הזו.' },
      cplOutOfHomeStreamLimitReached: {
        message: 'יותר מדי מכשירים צופים מחוץ לבית. הפסיקו את הצפייה באחד מהם ונסו שוב.',
      },
      cplChannelStreamLimitReached: {
        message: 'יותר מדי מכשירים צופים בערוץ הזה. הפסיקו את הצפייה באחד מהם ונסו שוב.',
      },
      cplAccountStreamLimitReached: {
        message: 'יותר מדי מכשירים בחשבון שלכם צופים. הפסיקו את הצפייה באחד מהם ונסו שוב.',
      },
    },
  },
  tvScreen: {
    blockedTitle: 'נעול על ידי בקרת הורים',
    blockedMessage: 'התוכנית אינה מתאימה לפרופיל שלכם. בחרו ערוץ אחר.',
    blockedUnknownMessage: 'לא ידוע מה משודר כרגע, ולכן השידור מוסתר.',
    channelUp: 'הערוץ הבא',
    lockedProgramme: 'תוכנית נעולה',
    next: 'בהמשך {{time}} · {{title}}',
    nothingOn: 'אין כרגע שידור',
    pressForSound: 'לחצו על OK להפעלת הקול',
    radio: 'רדיו',
    tapForSound: 'הקישו להפעלת הקול',
  },
  zapper: {
    channels: 'ערוצים',
    events: 'תוכניות',
    tvGuide: 'לוח שידורים',
    goToLiveConfirmationTitle: 'לעבור לשידור החי?',
    goToLiveConfirmationInfo: 'המקום שלכם בתוכנית לא יישמר.',
    watch: 'צפייה',
    watchNext: 'לפרק הבא',
  },
};
