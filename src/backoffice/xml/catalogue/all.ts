// What no first row needs. It comes as one chunk, through `loadDetails`.
export * from '../search/PublisherSearchEngine';
export * from './categoryPages';
export * from './details';
export * from './recommendations';
export * from './series';
