// What no first row needs. It comes as one chunk, through `loadDetails`.
export * from '../search/PellagonSearchEngine';
export * from './folders';
export * from './series';
export * from './titles';
