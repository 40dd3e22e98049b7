export const device = {
  ads: {
    ads: 'Advertising',
    adsSettings: 'Advertisers know this device by a number, not by your name.',
    limitAddTracking: 'Limit ad tracking',
    limitAddTrackingDescription: 'What you watch doesn’t decide which advertisements you see.',
    resetAdvertisingId: 'Start again with a new number',
    reset: 'Replace',
    resetPopup: {
      title: 'Replace the number?',
      subtitle: 'Advertisers will take this for a new device.',
      ok: 'Replace',
      cancel: 'Cancel',
    },
    yourAdvertisingId: 'Your current number',
  },
  help: 'Help',
  helpMessage: 'You’ll find answers and help at',
  feedback: 'Feedback',
  feedbackForm: {
    reason: 'What is it about?',
    selectTitle: 'Choose',
    detailsPlaceholder: 'Tell us more, if you like',
    sendFeedback: 'Send',
    notAvailableMessage: 'Feedback isn’t possible right now.',
  },
  feedbackPopup: {
    success: {
      title: 'Thank you',
      message: 'We have received your feedback.',
    },
    sendingError: {
      title: 'Nothing was sent',
      message: 'That didn’t work as it should. Please try again.',
    },
  },
  inactivityTimeout: {
    title: 'Automatic stop',
    streamingInactivityTimeout: {
      title: 'Stop playing',
      description: 'When nobody has pressed a button for this long.',
    },
  },
};
