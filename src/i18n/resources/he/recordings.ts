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
