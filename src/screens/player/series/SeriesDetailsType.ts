export enum SeriesDetailsType {
  /** Only what is said of the episode that plays. */
  Overlay = 0,
  EpisodeList = 1,
  /** The offer of the next episode. */
  Binge = 2,
}
