// The operations that no start needs. They come as one chunk, through `loadManagement`.
export * from './accountChanges';
export * from './downloads';
export * from './pins';
export * from './profileManagement';
export * from './registration';
