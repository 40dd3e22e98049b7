import type { Translation } from '../../textKeys';

export const epg: Translation['epg'] = {
  errors: {
    connectionProblem: {
      title: 'אין חיבור',
      message: 'לא ניתן לטעון את רשימת הערוצים. ייתכן שהמוצג אינו עדכני.',
    },
  },
  favoriteChannel: 'ערוץ מועדף',
  filter: {
    allChannels: 'כל הערוצים',
    buttonPrefix: 'ז׳אנר: ',
    favoriteChannels: 'מועדפים',
    popupTitle: 'ערוצים',
    subscribedChannels: 'הערוצים שלי',
  },
  goBack: 'צפייה',
  goToNow: 'חזרה לעכשיו',
  howToSubscribe: 'איך נרשמים',
  moreInfo: 'מידע נוסף',
  restart: 'צפייה מההתחלה',
  watchLive: 'צפייה בשידור חי',
  watchlist: 'רשימת צפייה',
  watchRecording: 'צפייה בהקלטה',
};

export const emptyFavoritesChannelsPopup: Translation['emptyFavoritesChannelsPopup'] = {
  title: 'אין עדיין מועדפים',
  subtitle: 'בחרו תוכנית בלוח השידורים והוסיפו את הערוץ שלה למועדפים.',
  close: 'הצגת כל הערוצים',
};
