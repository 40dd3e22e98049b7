/** What the start does without of the family "common". */
export const laterCommon = {
  continueWatchingPopupMessage: 'עצרתם ב־{{time}}. להמשיך משם?',
  continueWatchingPopupTitle: 'המשך צפייה',
  episodesAmount_one: 'פרק אחד',
  episodesAmount_other: '{{count}} פרקים',
  moreInfo: 'מידע נוסף',
  no: 'לא',
  now: 'עכשיו',
  notSubscribedMessage: 'הערוץ אינו כלול במינוי שלך. להוספתו, חייגו {{contactPhone}}.',
  previousEvent: 'התוכנית הקודמת',
  recordingsCount_one: 'הקלטה אחת',
  recordingsCount_other: '{{count}} הקלטות',
  seasonsAmount_one: 'עונה אחת',
  seasonsAmount_other: '{{count}} עונות',
  selectEvent: 'בחירת שידור',
  yes: 'כן',
  seeMore: 'עוד',
};
