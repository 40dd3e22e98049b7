export * from './account';
export * from './catalogue';
export * from './devices';
export * from './downloads';
export * from './playback';
export * from './profiles';
export * from './registration';
export * from './viewing';
