/** The families of the application's root: its errors and the question before leaving. */
export const shell = {
  appError: {
    notSupported: {
      title: 'Not available in this version',
      message: 'The next step isn’t available in this version of the app.',
    },
    outage: 'We can’t reach the service right now. We’ll keep trying, and go on as soon as it answers.',
    waitingForNetwork: 'Check the network connection of this device. We’ll go on as soon as it is back.',
  },
  boInvalidCustomerIDPopup: {
    message: 'We couldn’t find your account. Please contact customer service.',
  },
  boRequestRetryerPopup: {
    message: 'We couldn’t renew your sign-in just now. You are still signed in.',
  },
  configError: {
    remoteZvfdNotFound: {
      title: 'Settings not found',
      message: 'The service has no settings for this version of the app. Please try again later.',
    },
    remoteZvfdUnknownError: {
      title: 'We couldn’t start',
      message: 'The app’s settings could not be loaded. Please try again.',
    },
    remoteZvfdValidationFailed: {
      title: 'We couldn’t start',
      message: 'The service sent settings that we can’t read. Please try again later.',
    },
  },
  deviceNotSupported: {
    title: 'This device isn’t supported',
    message: 'Please watch on another device.',
  },
  deviceRegistrationFailedPopup: {
    title: 'We couldn’t add this device',
    message: 'It has to be added to your account before you can watch.',
  },
  deviceUnregisteredPopup: {
    title: 'This device was removed',
    message: 'It no longer belongs to your account. Try again to add it back.',
  },
  error: {
    unrecoverableWebLazyLoadError: {
      message: 'A part of the app could not be loaded. Please reload.',
      reload: 'Reload',
    },
  },
  exitConfirmationPopup: {
    title: 'Leave the app?',
    yes: 'Leave',
    no: 'Stay',
  },
  forceUpgrade: {
    title: 'Update needed',
    message: 'This version of the app is no longer supported. Please update it to keep watching.',
    goToAppStore: 'Go to the store',
    close: 'Close',
  },
  loadingScreen: {
    slow: 'This is taking longer than usual. We’re still trying.',
  },
  logoutPopup: {
    defaultMessage: 'We couldn’t confirm your account.',
    refreshTokenNotUsable: 'Your sign-in has expired.',
    refreshTokenRetry: 'This device couldn’t sign in. Try again, or call customer service.',
    deviceNotRegisteredOrAlreadyActivated: '$t(logoutPopup.refreshTokenRetry)',
  },
  mainProfileNotFound: {
    title: 'Profile not found',
    message: 'The main profile of your account could not be loaded.',
  },
  notAvailable: {
    title: 'This isn’t available yet',
    message: 'This version of the app can’t open it. Everything else works as usual.',
  },
  phoneMenu: {
    title: 'Menu',
  },
  tooManyDevicesPopup: {
    devicesButton: 'Manage devices',
    title: 'Too many devices',
    message: 'Remove one of your account’s other devices, then try again.',
  },
  tooManyDeviceSwapsPopup: {
    title: 'Too many device changes',
    message: 'Devices can’t be added or removed for now. Please contact customer service.',
  },
};
