export const playback = {
  drmLicenseServerError: {
    title: 'This can’t be unlocked',
    deviceLimitReached: 'It has been unlocked on too many devices.',
    entitlementError: 'Your account has no right to watch it.',
    geoblocking: 'It can’t be watched from where you are.',
    invalidSession: 'Your permission to watch has run out. Please try again.',
    preconditionFailed: 'This device doesn’t meet its protection rules.',
    unavailable: 'The licence service isn’t answering. Try again in a moment.',
    unknownContent: 'The licence service doesn’t know it.',
  },
  mediaPlayer: {
    adBreak: 'Advertisement {{index}} of {{numberOfAds}}',
    addToWatchList: 'Add to watch list',
    moreActions: 'More',
    removeFromWatchList: 'Remove from watch list',
  },
  player: {
    controls: { fastForward: 'Forward', language: 'Languages', pause: 'Pause', play: 'Play', rewind: 'Back' },
  },
  playbackError: {
    title: 'Playback problem',
    unexpectedErrorTitle: 'Something went wrong while playing. Please try again.',
    accessDenied: {
      title: 'This can’t be opened',
      message: 'We couldn’t get access to it. Try again, or choose something else.',
    },
    channelNotAvailable: {
      title: 'Channel not available',
      message: 'This channel is not in your line-up at the moment.',
    },
    concurrencyLimitation: {
      title: 'Too many screens at once',
      message: 'Stop watching on another device, then try again.',
    },
    drmSessionError: { title: 'This can’t be unlocked', message: 'Its copy protection failed on this device.' },
    entitlementCheckError: {
      title: 'We couldn’t check your subscription',
      message: 'Please try again in a moment.',
    },
    hdcpError: 'This screen or its cable doesn’t support copy protection.',
    httpNotFound: { message: 'We couldn’t find it. It may have been removed.' },
    httpTimeout: { message: 'The picture is taking too long to arrive. Please try again.' },
    locationForbidden: { title: 'Not available here', message: 'This can’t be watched from where you are.' },
    networkRequestFailed: { message: 'We couldn’t reach the service. Check your connection and try again.' },
    noAuthorization: { title: 'Not in your subscription', message: 'Your subscription doesn’t include this.' },
    notEntitled: { title: 'Not in your subscription', message: 'Your subscription doesn’t include this.' },
    notViewableOnDevice: {
      title: 'Not available on this device',
      message: 'It can’t be played here. Please choose something else.',
    },
    sourceCorrupted: {
      title: 'The video can’t be shown',
      message: 'It arrives damaged, or in a form that this device can’t play.',
    },
    sourceError: {
      title: 'The video was interrupted',
      message: 'There is a fault on our side. Try again in a moment.',
    },
    sourceMetadataCorrupted: {
      title: 'The video can’t be read',
      message: 'There is a fault on our side. Try again in a moment.',
    },
    sourceMissing: { title: 'Nothing to show', message: 'This isn’t being sent right now. Try again later.' },
    sourceNotAvailable: { title: 'Not available', message: 'This isn’t yours to watch at the moment.' },
    vpnForbidden: { title: 'Not available through a VPN', message: 'Turn off your VPN or proxy, then try again.' },
    deviceRevoked: {
      title: 'This device has been removed',
      message: 'It no longer belongs to your account. Sign in again to watch here.',
    },
    invalidContent: {
      title: 'This can’t be played',
      message: 'There is a fault on our side. Please choose something else.',
    },
    noAccess: { title: 'No access to this channel', message: 'Your subscription or your card doesn’t open it.' },
    noChannelsAvailable: { title: 'No channels', message: 'There are no channels in your line-up at the moment.' },
    noSignal: { title: 'No signal', message: 'Check the aerial cable of this device.' },
    offlineLicenseExpired: { title: 'This download has expired', message: 'Download it again to watch it.' },
    sessionContentNotPlayable: { title: 'This can’t be played now', message: 'It may be available again later.' },
    sessionGeneralError: { title: 'Playback problem', message: 'We couldn’t start it. Please try again.' },
    sessionNoAsset: { title: 'We couldn’t find it', message: 'It may have been removed.' },
    sessionNoContent: { title: 'Nothing to show', message: 'There is no video for it at the moment.' },
    pellagon: {
      cplLimitReached: {
        message: 'Too many devices are watching at once. Stop watching on another one, then try again.',
      },
      cplNetworkRestriction: { message: 'It can’t be watched from this network.' },
      cplOutOfHomeStreamLimitReached: {
        message: 'Too many devices are watching away from home. Stop one of them, then try again.',
      },
      cplChannelStreamLimitReached: {
        message: 'Too many devices are watching this channel. Stop one of them, then try again.',
      },
      cplAccountStreamLimitReached: {
        message: 'Too many devices of your account are watching. Stop one of them, then try again.',
      },
    },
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
