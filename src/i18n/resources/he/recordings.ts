import type { Translation } from '../../textKeys';

export const recordings: Translation['recordings'] = {
  buttonLabels: {
    record: 'הקלטה',
  },
  confirmationPopup: {
    cancelRecording: {
      title: 'לבטל את ההקלטה?',
      message: 'התוכנית לא תופיע בהקלטות שלך.',
    },
  },
  errors: {
    other: 'לא ניתן לשנות את ההקלטה. נסו שוב.',
  },
  expiry: {
    expiresIn: 'תימחק בעוד {{expiry}}',
    recorded: 'הוקלט: {{when}}',
    recordingNow: 'מוקלט כעת',
  },
  recordingConfigPopup: {
    cancelSingle: 'ביטול ההקלטה',
  },
  statusLabels: {
    failed: 'ההקלטה נכשלה',
    recorded: 'הוקלט',
    recording: 'בהקלטה',
    scheduled: 'מתוזמן',
  },
};
