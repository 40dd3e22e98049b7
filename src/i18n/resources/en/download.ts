export const download = {
  cancelPopup: {
    title: 'Cancel the download?',
    subtitle: 'What has been downloaded so far is deleted.',
    ok: 'Cancel download',
    close: 'Keep downloading',
  },
  deletePopup: {
    title_one: 'Delete {{count}} download?',
    title_other: 'Delete {{count}} downloads?',
    subtitle_one: 'You can download it again as long as it is available.',
    subtitle_other: 'You can download them again as long as they are available.',
  },
  downloadSection: 'Downloads',
  empty: 'No downloads here',
  emptyHint: 'What you download can be watched without a connection.',
  errors: {
    boInvalidAuthentication: {
      title: 'Please sign in again',
      message: 'Your sign-in has expired.',
    },
    deviceStorageLow: {
      title: 'No space left',
      message: 'Delete something from this device to go on downloading.',
    },
    downloadDeviceAndProviderLimit: {
      title: 'Too many downloads',
      message: 'This device has reached its download limit for this provider. Delete a download, and try again.',
    },
    downloadDeviceLimit: {
      title: 'Too many downloads',
      message: 'This device has reached its download limit. Delete a download, and try again.',
    },
    downloadDevicesLimit: {
      title: 'Too many devices',
      message:
        'You’ve reached the number of devices that can have downloads. Delete the downloads on one of them, then try again.',
    },
    downloadTitleLimit: {
      title: 'Already downloaded',
      message: 'Another of your devices has this title. Delete it there, and try again.',
    },
    generic: {
      title: 'Not downloaded',
      message: 'Something went wrong. Please try again.',
    },
    playbackEntitlementIssue: {
      title: 'Not downloaded',
      message: 'This isn’t included in your subscription.',
    },
    playbackLocationForbidden: {
      title: 'Not available here',
      message: 'This can’t be downloaded where you are.',
    },
    playbackVPNForbidden: {
      title: 'Not available through a VPN',
      message: 'Switch off your VPN, and try again.',
    },
  },
  notifications: {
    downloadComplete: 'Ready to watch',
    downloadInProgress: 'Downloading: {{progress}}%',
  },
  restartPopup: {
    title: 'Download again?',
    subtitle: 'The download has failed.',
    ok: 'Download again',
    close: 'Not now',
  },
};
