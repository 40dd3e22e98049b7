export const common = {
  back: 'Back',
  cancel: 'Cancel',
  close: 'Close',
  errorCode: 'Error code: {{code}}',
  ok: 'OK',
  retry: 'Try again',
};
