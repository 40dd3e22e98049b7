export const newMediaDetails = {
  moreInfo: 'מידע נוסף',
  watch: 'צפייה',
  watchNow: 'צפייה עכשיו',
  restart: 'מההתחלה',
  resume: 'המשך צפייה',
};

export const preview = {
  mute: 'השתקה',
  unmute: 'הפעלת הקול',
  fullScreen: 'צפייה במסך מלא',
};
