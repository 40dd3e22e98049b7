// All that leads to something to watch and no first row needs. It comes as one chunk, through `loadDiscovery`.
export * from '../search/PublisherSearchEngine';
export * from './categoryPages';
export * from './details';
export * from './recommendations';
export * from './series';
export * from './sortedContent';
