export * from './account';
export * from './catalogue';
export * from './playback';
export * from './publicEndpoints';
export * from './signIn';
export * from './viewing';
