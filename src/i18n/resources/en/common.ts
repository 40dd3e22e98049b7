export const common = {
  back: 'Back',
  cancel: 'Cancel',
  close: 'Close',
  error: 'Something went wrong',
  errorCode: 'Error code: {{errorCode}}',
  noInternetConnectionMessage: 'Check the network connection of this device and try again.',
  noInternetConnectionTitle: 'No internet connection',
  ok: 'OK',
  retry: 'Try again',
  tryAgain: 'Try again',
};
