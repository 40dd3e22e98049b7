export enum ChannelListType {
  All = 'all',
  Favorites = 'favorites',
  Genres = 'genres',
  Subscribed = 'subscribed',
}

/** Which channels a viewer zaps through. */
export interface ChannelList {
  readonly type: ChannelListType;
  /** With the type `Genres`. */
  readonly genre?: string;
}

export const ALL_CHANNELS: ChannelList = { type: ChannelListType.All };
