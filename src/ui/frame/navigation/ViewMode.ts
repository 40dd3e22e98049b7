/** What the television screen shows beside its picture. */
export enum ViewMode {
  ChannelsGrid = 0,
  OneChannelEpg = 1,
  Epg = 2,
}
