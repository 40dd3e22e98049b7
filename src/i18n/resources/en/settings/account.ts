export const account = {
  customer: 'Customer number',
  customerOptions: 'Have it at hand when you call us',
  customerId: 'Your number',
  customerIdNotFound: 'Not known',
  changePurchasePIN: 'PIN for purchases',
  changePurchasePINSuccess: 'From now on, purchases ask for your new PIN.',
  enterCurrentPurchasePin: 'Enter your current PIN for purchases',
  enterNewPurchasePin: 'Choose a new PIN for purchases',
  confirmNewPurchasePin: 'Enter it once more',
  wrongPin: 'That PIN is wrong. Try again.',
  success: 'Your new PIN is set',
  consents: {
    menuMandatory: 'Terms and privacy',
    menuOptional: 'My consents',
    close: 'Close',
    note: 'We need your agreement to these.',
    readMore: 'Read more',
    saveChanges: 'Save',
  },
  personalData: {
    title: 'Personal data',
    yourInfo: 'Your details',
    form: {
      email: 'E-mail address',
      firstName: 'First name',
      lastName: 'Last name',
    },
    errors: {
      firstName: 'Please check your first name',
      surname: 'Please check your last name',
    },
    saveChanges: 'Save',
    discardChanges: 'Discard',
    toast: {
      success: 'Saved',
      cleared: 'Nothing was changed',
    },
    emailChange: {
      verifyEmail: 'A new e-mail address',
      enterCode: 'First enter the code that we send to {{email}}. It is good for {{minutes}} minutes.',
      verificationCodeInvalid: 'This code doesn’t work. Check it, or have a new one sent.',
      additionalInfo: 'No e-mail from us? It may be in your spam folder.',
      resendCode: 'Send a new code',
      resendInfo: 'A new code is on its way',
      resendError: 'We couldn’t send a new code. Please try again.',
      sendCodeError: 'We couldn’t send the code. Please have it sent again.',
      changeEmail: 'Your new address',
      newEmailAdditionalInfo: 'We’ll send you an e-mail there, to be sure that it is yours.',
      newEmailLabel: 'New e-mail address',
      newEmailPlaceholder: 'name@example.com',
      emailInvalid: 'This doesn’t look like an e-mail address',
      loggingOut: 'Until you open the link in that e-mail, everything stays as it is.',
      resultTitle: 'One step to go',
      changeEmailNotification:
        'Open the link in our e-mail to {{newEmail}} within {{minutes}} minutes. From then on, use the new address.',
      success: 'Use it to sign in from now on. Our e-mails will go there, too.',
      successTitle: 'Your new address is confirmed',
      tokenInvalid: 'This link doesn’t work. It may be too old, or used already.',
    },
  },
  accountDeletion: {
    deleteAccount: 'Delete account',
    emailConfirmation: {
      verifyEmail: 'Delete your account for good?',
      enterCode:
        'All profiles and lists go with it. To go on, enter the code that we have sent to {{email}}. It is good for {{minutes}} minutes.',
      subscriptionEnds: 'Your subscription then ends right away, even if you’ve paid for longer.',
      additionalInfo: 'No e-mail from us? It may be in your spam folder.',
      resendCode: 'Send a new code',
      resendInfo: 'A new code is on its way',
    },
    error: {
      verificationCodeInvalid: 'This code doesn’t work. Check it, or have a new one sent.',
      subscriptionNotCancelled: {
        title: 'You still have a subscription',
        message: 'Cancel it first. Then you can delete your account.',
        goToWebsite: 'Cancel it first, on our website. Then you can delete your account.',
        goToSubscriptions: 'Subscriptions',
      },
      externalSubscriptionLinked: {
        title: 'You still pay through {{store}}',
        message: 'Cancel your subscription there first. Otherwise you would go on paying without an account.',
        anyStore: 'an app store',
      },
      other: {
        title: 'We can’t delete your account now',
        message: 'Please try again later, or contact customer service.',
      },
    },
    result: {
      title: 'Your account has been deleted',
      message: 'Thank you for having been with us.',
    },
  },
};

export const accountErrors = {
  purchasePINConfirmationFailed: 'Enter the PIN that you have just chosen.',
};
