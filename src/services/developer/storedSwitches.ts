/** The names under which the switches of developer mode are stored. */
export const STORAGE_KEYS = {
  enabled: 'developerModeOn',
  verboseLoggingEnabled: 'verboseLoggingOn',
  playerVerboseLoggingEnabled: 'playerVerboseLoggingOn',
  profilersEnabled: 'profilersEnabled',
  pagoraComponentStackProfilerEnabled: 'pagoraComponentStackProfilerEnabled',
  navigationProfilerEnabled: 'navigationProfilerEnabled',
  framerateEnabled: 'debugFramerate',
  overscanEnabled: 'debugOverscan',
};

/**
 * Follows the keys above, so a switch added there is known here without further change.
 */
export type StoredSwitch = keyof typeof STORAGE_KEYS;

/**
 * `Object.keys` is typed as plain strings, hence the cast. Developer mode loads every name in this
 * list.
 */
export const STORED_SWITCHES = Object.keys(STORAGE_KEYS) as StoredSwitch[];
