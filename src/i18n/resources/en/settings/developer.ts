export const developer = {
  appVersion: 'Version',
  backoffice: 'Back office',
  backofficeMessage: 'Another one asks you to sign in again.',
  developerMode: 'Developer mode',
  developerModeVerbose: {
    title: 'Complete logs',
    message: 'Long entries are not cut. This slows the app down.',
  },
  developerModePlayerLogs: {
    title: 'Player logs',
    message: 'The player logs all that it does. This slows the app down.',
  },
  profilers: {
    title: 'Profilers',
    message: 'The log tells how long things take.',
  },
  profileJS: {
    title: 'Script profiler',
    message: 'Records what the scripts do until it is switched off.',
  },
  pagoraComponentStackProfiler: {
    title: 'Pages',
    message: 'How long the rows of a page take.',
  },
  navigationProfiler: {
    title: 'Navigation',
    message: 'How long a screen takes to open.',
  },
  framerate: {
    title: 'Frame rate',
    message: 'How many frames a second this device draws.',
  },
  overscan: {
    title: 'Screen edges',
    message: 'A red frame marks what a television may cut off.',
  },
  displayPlaybackStatistics: 'Playback figures over the picture',
  shareNotificationsToken: {
    title: 'Notification token',
    copy: 'Copy',
    copyMessage: 'By it, a test message reaches this device.',
    copySuccess: 'Token copied',
    copyError: 'The token could not be copied.',
    getTokenError: 'This device has no token at present.',
  },
  zvfdOverride: {
    sectionTitle: 'Override settings',
    show: 'Show',
    hide: 'Hide',
    pendingChanges: 'Changes wait for a restart.',
    reloadApp: 'Restart',
    searchEntries: 'Find a setting',
    inputPlaceholder: 'At least {{inputMinCharactersCount}} letters',
    more_one: '{{count}} more. Type another letter.',
    more_other: '{{count}} more. Type another letter.',
    overrideValue: 'overridden',
    pendingValue: 'after a restart',
    restoreOriginalValue: 'the original value after a restart',
    restore: 'Restore',
    edit: 'Edit',
    notSupportedValue: 'This kind of value can’t be changed here.',
  },
};

/** Behind the operator's code. */
export const diagnosticTools = {
  diagnostics: {
    title: 'Diagnostics',
    show: 'Show',
    hide: 'Hide',
    enterPin: 'Enter the diagnostics code',
    enterPinError: 'This code isn’t right.',
  },
  brandingChange: {
    title: 'Look',
    button: 'Change',
    inputLabel: 'Name of the styling',
    settingBrandingError: 'The styling “{{brand}}” can’t be loaded.',
  },
};
