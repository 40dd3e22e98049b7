// All that leads to something to watch and no first row needs. It comes as one chunk, through `loadDiscovery`.
export * from '../search/PellagonSearchEngine';
export * from './folders';
export * from './series';
export * from './titles';
