import type { Translation } from '../../textKeys';

export const recordings: Translation['recordings'] = {
  buttonLabels: {
    record: 'הקלטה',
  },
  cancelSeries: 'ביטול הסדרה',
  confirmationPopup: {
    cancelRecording: {
      title: 'לבטל את ההקלטה?',
      message: 'התוכנית לא תופיע בהקלטות שלך.',
    },
    cancelSeries: {
      title: 'לבטל את הקלטת הסדרה?',
      message: 'לא יוקלטו פרקים נוספים. הפרקים שכבר הוקלטו יישארו.',
    },
    deleteRecording: {
      title: 'למחוק את ההקלטה?',
      message: 'לא ניתן יהיה לשחזר אותה.',
    },
  },
  confirmed: {
    later: 'התוכנית תוקלט',
    now: 'בהקלטה',
    options: 'אפשרויות',
  },
  deleteConfirmationInfo_one: 'לא ניתן יהיה לשחזר אותה.',
  deleteConfirmationInfo_other: 'לא ניתן יהיה לשחזר אותן.',
  deleteConfirmationTitle_one: 'למחוק הקלטה אחת?',
  deleteConfirmationTitle_other: 'למחוק {{count}} הקלטות?',
  deletion: {
    name: '״{{name}}״',
    planned: {
      series: 'לא יוקלטו פרקים נוספים. הפרקים שכבר הוקלטו יישארו.',
      singles_one: 'היא לא תוקלט.',
      singles_other: 'הן לא יוקלטו.',
      withSeries: 'הן לא יוקלטו, וגם לא פרקים נוספים של {{names}}. הפרקים שכבר הוקלטו יישארו.',
    },
    recorded: {
      series: 'כל הפרקים המוקלטים יימחקו, ולא ניתן יהיה לשחזר אותם. הפרקים המתוכננים עדיין יוקלטו.',
      withSeries:
        'יחד איתן יימחקו כל הפרקים המוקלטים של {{names}}. לא ניתן יהיה לשחזר אותם. הפרקים המתוכננים עדיין יוקלטו.',
    },
    seriesTitle: 'למחוק את {{names}}?',
  },
  emptyFolderMessage: 'אין כאן הקלטות',
  errors: {
    cancelRecordingFailed: 'לא ניתן לבטל את ההקלטה. נסו שוב.',
    common: {
      message: 'משהו השתבש (שגיאה {{errorCode}}). נסו שוב.',
      title: 'הקלטות',
    },
    deleteRecordingFailed: 'לא ניתן היה למחוק הכול. נסו שוב.',
    quotaExceeded: {
      message: 'מחקו הקלטות שאין בהן עוד צורך ונסו שוב.',
      title: 'לא נשאר מקום',
    },
    scheduleRecordingFailed: 'לא ניתן לתזמן את ההקלטה. נסו שוב.',
    scheduleRecordingNoLongerPossible: 'לא ניתן עוד להקליט את ״{{eventName}}״.',
    scheduleRecordingNotPossible: 'לא ניתן להקליט את ״{{eventName}}״.',
    updateRecordingFailed: 'לא ניתן לשנות את ההקלטה. נסו שוב.',
  },
  expiry: {
    expiresIn: 'תימחק בעוד {{expiry}}',
    recorded: 'הוקלט: {{when}}',
    recordingNow: 'מוקלט כעת',
  },
  hourString: '{{hours}} שע׳',
  planned: 'מתוכננות',
  recorded: 'הוקלטו',
  recordingConfigPopup: {
    allSeasons: 'כל העונות',
    boundToChannel: 'רק בערוץ {{boundChannelName}}',
    cancelSeries: 'ביטול הסדרה',
    cancelSingle: 'ביטול ההקלטה',
    delete: 'מחיקת ההקלטה',
    guardTimeEnd: {
      prefix: 'סיום',
      value_one: 'דקה מאוחר יותר',
      value_other: '{{count}} דקות מאוחר יותר',
      valueSeconds_one: 'שנייה מאוחר יותר',
      valueSeconds_other: '{{count}} שניות מאוחר יותר',
    },
    guardTimeStart: {
      prefix: 'התחלה',
      value_one: 'דקה מוקדם יותר',
      value_other: '{{count}} דקות מוקדם יותר',
      valueSeconds_one: 'שנייה מוקדם יותר',
      valueSeconds_other: '{{count}} שניות מוקדם יותר',
    },
    keepFromExpiringEpisode: 'לשמור לתמיד',
    keepFromExpiringEpisodes: 'לשמור את כולם לתמיד',
    onTime: 'בזמן',
    recordEpisodeButton: 'התוכנית הזו',
    recordNewEpisodesButton: 'פרקים חדשים',
    recordNextEpisodesButton: 'הפרקים הבאים',
    recordSeriesButton: 'כל הסדרה',
    seasonNumberFull: 'עונה {{seasonNumber}}',
    startingSeason: 'החל מ־',
    titles: {
      default: 'הקלטה',
    },
    update: 'שמירה',
  },
  statusLabels: {
    failed: 'ההקלטה נכשלה',
    recorded: 'הוקלט',
    recording: 'בהקלטה',
    scheduled: 'מתוזמן',
  },
  totalSpaceLabel: 'סה״כ',
  updateSeries: 'שינוי הסדרה',
  usedSpaceLabel: 'בשימוש',
};
