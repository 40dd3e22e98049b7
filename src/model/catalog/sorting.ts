// No two of these share a value, so that one table can tell each its field in a request.

export enum SortVodBy {
  Default = 'vod.default',
  Title = 'vod.title',
  Relevance = 'vod.relevance',
  ProductionYear = 'vod.productionYear',
}

export enum SortEpgBy {
  Relevance = 'epg.relevance',
  AiringTime = 'epg.airingTime',
}

export enum SortLiveEventsBy {
  StartTime = 'liveEvents.startTime',
  Title = 'liveEvents.title',
}

export enum SortReelBy {
  Title = 'reel.title',
}

export enum SortAllResultsBy {
  Relevance = 'allResults.relevance',
  Name = 'allResults.name',
}

export enum SortChannelBy {
  Name = 'channel.name',
}

export enum SortCatalogueBy {
  LastViewDate = 'catalogue.lastViewDate',
  Title = 'catalogue.title',
  ProductionYear = 'catalogue.productionYear',
}

export enum SortWatchListBy {
  Title = 'watchList.title',
  ProductionYear = 'watchList.productionYear',
}

/** The orders that a back office is asked for. */
export type SortType = SortVodBy | SortEpgBy | SortLiveEventsBy | SortReelBy;

export interface Sorting<Type = SortType> {
  readonly type: Type;
  readonly ascending: boolean;
}
