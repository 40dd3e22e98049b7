import type { ChannelObject } from '../../model/media/ChannelObject';

/** One answer of the back office with its look-ups. It never changes, so that they always agree. */
export class Lineup {
  readonly channelsById = new Map<string, ChannelObject>();
  readonly channelsByGenre = new Map<string, ChannelObject[]>();
  /** In the order of their first appearance. */
  readonly channelsGenres: readonly string[];
  private sortedIds?: readonly string[];

  constructor(readonly channels: readonly ChannelObject[] = []) {
    for (const channel of channels) {
      this.channelsById.set(channel.id, channel);
      for (const genre of new Set(channel.genres)) {
        const ofGenre = this.channelsByGenre.get(genre);
        if (ofGenre) ofGenre.push(channel);
        else this.channelsByGenre.set(genre, [channel]);
      }
    }
    this.channelsGenres = [...this.channelsByGenre.keys()];
  }

  /** As texts: "10" comes before "9". Sorted at the first use, since loading the collation would slow the start. */
  get sortedChannelsIds(): readonly string[] {
    this.sortedIds ??= [...this.channelsById.keys()].sort((a, b) => a.localeCompare(b));
    return this.sortedIds;
  }
}
