/** Where an episode stands with the offer of the next one, which shows in `EpisodeEnd` and `SkipEpisode`. */
export enum BingeWatchingState {
  /** By the viewer. There is no offer any more until something else plays. */
  Cancelled = 0,
  WaitingForEpisodeEnd = 1,
  EpisodeEnd = 2,
  /** There is nothing more to see of it, or the viewer doesn't want to. */
  SkipEpisode = 3,
}
