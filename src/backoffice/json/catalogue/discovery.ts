// All that leads to something to watch and no first row needs. It comes as one chunk, through `loadDiscovery`.

export * from '../search/sendSearchQuery';
export * from '../search/Vrx8SearchEngine';
export * from './folders';
export * from './recommendations';
export * from './recommendedEpisode';
export * from './series';
