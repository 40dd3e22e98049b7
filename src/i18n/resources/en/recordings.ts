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

/** Of a folder. They join the family "common", whose other texts come with the start. */
export const recordingCounts = {
  episodesAmount_one: '{{count}} episode',
  episodesAmount_other: '{{count}} episodes',
  recordingsCount_one: '{{count}} recording',
  recordingsCount_other: '{{count}} recordings',
  seasonsAmount_one: '{{count}} season',
  seasonsAmount_other: '{{count}} seasons',
};
