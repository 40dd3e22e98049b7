export const logSharing = {
  logSharingAction: { title: 'Logs of {{appName}}' },
  logServerAddressPopup: {
    title: 'Address and port of the log server',
    confirm: 'Send',
  },
  logsSentToServerPopup: { title: 'Logs sent', message: 'They have reached the log server.' },
  errorPopup: {
    message: 'The logs couldn’t be shared. Please try again.',
  },
};
