// The ways to find something to watch that the home screen doesn't need. They come as one chunk, through `loadDiscovery`.
export * from './catalogue/folders';
export * from './catalogue/recommendedEpisode';
export * from './catalogue/series';
export * from './recommendations/DeviceRecommendations';
export * from './recommendations/recommendationQueries';
export * from './search/sendSearchQuery';
export * from './search/Vrx8SearchEngine';
