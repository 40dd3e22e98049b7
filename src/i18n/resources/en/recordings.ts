export const recordings = {
  expiry: {
    expiresIn: 'Expires in {{expiry}}',
    recorded: 'Recorded: {{when}}',
    recordingNow: 'Recording now',
  },
  statusLabels: {
    failed: 'Failed',
    recorded: 'Recorded',
    recording: 'Recording',
    scheduled: 'Scheduled',
  },
};
