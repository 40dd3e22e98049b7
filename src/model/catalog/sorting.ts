// No two of these share a value, so that one table can tell each its field on the wire.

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

export type SortType = SortVodBy | SortEpgBy | SortLiveEventsBy | SortReelBy;

export interface Sorting<Type = SortType> {
  readonly type: Type;
  readonly ascending: boolean;
}
