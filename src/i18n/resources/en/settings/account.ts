export const account = {
  customer: 'Customer number',
  consents: {
    menuMandatory: 'Terms and privacy',
    menuOptional: 'My consents',
    close: 'Close',
    note: 'We need your agreement to these.',
    readMore: 'Read more',
  },
  personalData: {
    title: 'Personal data',
    emailChange: {
      success: 'From now on, sign in and receive our e-mails with it.',
      successTitle: 'Your new address is confirmed',
      tokenInvalid: 'This link doesn’t work. It may be too old, or used already.',
    },
  },
};

export const accountErrors = {};
