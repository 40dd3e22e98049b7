import type { Translation } from '../../textKeys';

export const recordings: Translation['recordings'] = {
  expiry: {
    expiresIn: 'תימחק בעוד {{expiry}}',
    recorded: 'הוקלט: {{when}}',
    recordingNow: 'מוקלט כעת',
  },
  statusLabels: {
    failed: 'ההקלטה נכשלה',
    recorded: 'הוקלט',
    recording: 'בהקלטה',
    scheduled: 'מתוזמן',
  },
};

/** Of a folder. They join the family "common", whose other texts come with the start. */
export const recordingCounts = {
  episodesAmount_one: 'פרק אחד',
  episodesAmount_other: '{{count}} פרקים',
  recordingsCount_one: 'הקלטה אחת',
  recordingsCount_other: '{{count}} הקלטות',
  seasonsAmount_one: 'עונה אחת',
  seasonsAmount_other: '{{count}} עונות',
};
