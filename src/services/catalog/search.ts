import { boProxy } from '../../backoffice/core/boProxy';
import type { SearchQuery, SearchResult } from '../../model/catalog/search';
import { isChannel } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';

const GUIDE_LISTS = ['epgPast', 'epgNow', 'epgFuture', 'epgPvr'] as const;

export function search(query: SearchQuery, joinGuide: (items: MediaObject[]) => Promise<MediaObject[]>): SearchResult {
  const result = { ...boProxy.bo.search(query) };
  const phrase = query.phrase.toLowerCase();
  // A back office also finds the phrase in the middle of a name.
  if (result.channel) result.channel = result.channel.then((found) => found.filter((item) => isNamed(item, phrase)));
  for (const name of GUIDE_LISTS) {
    const list = result[name];
    if (list) result[name] = list.then(joinGuide);
  }
  return result;
}

function isNamed(channel: MediaObject, beginning: string): boolean {
  return (
    isChannel(channel) && [channel.name, channel.longName].some((name) => name.toLowerCase().startsWith(beginning))
  );
}
