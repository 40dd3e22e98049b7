/** What the start does without of the family "common". */
export const laterCommon = {
  episodesAmount_one: 'פרק אחד',
  episodesAmount_other: '{{count}} פרקים',
  recordingsCount_one: 'הקלטה אחת',
  recordingsCount_other: '{{count}} הקלטות',
  seasonsAmount_one: 'עונה אחת',
  seasonsAmount_other: '{{count}} עונות',
  selectEvent: 'בחירת שידור',
};
