// The ways to find something to watch that the home screen doesn't need. They come as one chunk, through `loadDiscovery`.
export * from './catalogue/folders';
export * from './catalogue/recommendations';
export * from './catalogue/recommendedEpisode';
export * from './catalogue/series';
export * from './search/sendSearchQuery';
export * from './search/Vrx8SearchEngine';
