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

/** The operator may have given up, or renamed, the genre that a viewer has chosen. */
export function withKnownGenre(list: ChannelList, genres: readonly string[]): ChannelList {
  return list.type === ChannelListType.Genres && !genres.includes(list.genre ?? '') ? ALL_CHANNELS : list;
}
