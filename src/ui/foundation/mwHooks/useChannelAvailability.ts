import { mw } from '../../../core/mw';

/** Listens to nothing, since every tile asks: it is as current as the caller's render. */
export function useChannelAvailability(channelId = ''): boolean {
  return mw.catalog.getChannelById(channelId)?.isAvailableByPolicy ?? false;
}
