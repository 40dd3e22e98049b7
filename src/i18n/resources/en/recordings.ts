export const recordings = {
  buttonLabels: {
    record: 'Record',
  },
  confirmationPopup: {
    cancelRecording: {
      title: 'Cancel the recording?',
      message: 'The programme won’t be in your recordings.',
    },
  },
  errors: {
    other: 'The recording could not be changed. Please try again.',
  },
  expiry: {
    expiresIn: 'Expires in {{expiry}}',
    recorded: 'Recorded: {{when}}',
    recordingNow: 'Recording now',
  },
  recordingConfigPopup: {
    cancelSingle: 'Cancel recording',
  },
  statusLabels: {
    failed: 'Failed',
    recorded: 'Recorded',
    recording: 'Recording',
    scheduled: 'Scheduled',
  },
};
