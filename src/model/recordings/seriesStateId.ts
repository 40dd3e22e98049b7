/**
 * By this the state of a series' recording is kept. Where a back office records each channel's showings by themselves, it
 * names the channel too.
 */
export function seriesStateId(seriesId: string | undefined, channelId?: string): string | undefined {
  return seriesId && channelId ? `${channelId}/${seriesId}` : seriesId;
}
