export const playback = {
  playbackError: {
    title: 'Playback problem',
    unexpectedErrorTitle: 'Something went wrong while playing. Please try again.',
    accessDenied: {
      title: 'This channel can’t be opened',
      message: 'We couldn’t get access to it. Try again, or choose another channel.',
    },
    channelNotAvailable: {
      title: 'Channel not available',
      message: 'This channel is not in your line-up at the moment.',
    },
    concurrencyLimitation: {
      title: 'Too many screens at once',
      message: 'Stop watching on another device, then try again.',
    },
    httpTimeout: { message: 'The picture is taking too long to arrive. Please try again.' },
    locationForbidden: { title: 'Not available here', message: 'This channel can’t be watched from where you are.' },
    networkRequestFailed: { message: 'We couldn’t reach the service. Check your connection and try again.' },
    noAuthorization: { title: 'Not in your subscription', message: 'Your subscription doesn’t include this channel.' },
    notViewableOnDevice: {
      title: 'Not available on this device',
      message: 'This channel can’t be played here. Please choose another.',
    },
    sourceCorrupted: {
      title: 'The broadcast can’t be shown',
      message: 'It arrives damaged, or in a form that this device can’t play.',
    },
    sourceError: {
      title: 'The broadcast was interrupted',
      message: 'There is a fault on our side. Try again in a moment.',
    },
    sourceMetadataCorrupted: {
      title: 'The broadcast can’t be read',
      message: 'There is a fault on our side. Try again in a moment.',
    },
    sourceMissing: { title: 'Off the air', message: 'This channel isn’t broadcasting right now. Try again later.' },
    vpnForbidden: { title: 'Not available through a VPN', message: 'Turn off your VPN or proxy, then try again.' },
  },
  tvScreen: {
    blockedTitle: 'Locked by parental control',
    blockedMessage: 'This programme is not for your profile. Choose another channel.',
    blockedUnknownMessage: 'We can’t tell what is on right now, so it stays hidden.',
    channelDown: 'Previous channel',
    channelUp: 'Next channel',
    live: 'Live',
    lockedProgramme: 'Locked programme',
    noProgramme: 'No programme information',
    pressForSound: 'Press OK for sound',
    radio: 'Radio',
    tapForSound: 'Tap for sound',
  },
};
