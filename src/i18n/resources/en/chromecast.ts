export const chromecast = {
  deviceSelectionPopup: {
    title: 'Watch on',
  },
  languageSelection: {
    title: 'Audio and subtitles',
  },
  moreActionPopup: {
    close: 'Close',
    deviceTitle: 'Connected to',
    disconnect: 'Disconnect',
    volumeTitle: 'Volume',
  },
  parentalControl: {
    cancelButton: 'Stop playing',
    description: 'What plays on the television is locked by parental controls. Unlock it with a PIN to go on.',
    neutralButton: 'Enter the PIN',
    title: 'Locked',
  },
  remoteControl: {
    connecting: 'Connecting to ',
    mediaSending: 'Sending to ',
  },
  watchThere: 'Watch on {{name}}',
  error: {
    title: 'Casting failed',
    message: 'We couldn’t send it to the television. Please try again.',
  },
};
