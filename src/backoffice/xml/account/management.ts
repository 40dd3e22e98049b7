// The operations that no start needs. They come as one chunk, through `loadManagement`.
export * from './accountChanges';
export * from './profileChanges';
