import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { isSeriesEpisode } from '../../../model/media/mediaParts';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';

/** The item with what the viewer may do with it at present; nothing while that is being asked for. */
export function useCurrentRights(media: MediaObject): MediaObject | undefined {
  // A list of episodes comes without them.
  const isAskedFor = isTitle(media) && isSeriesEpisode(media);
  const { data } = useAsyncRequest(() => fetchEpisode(media), [media], { enabled: isAskedFor });
  if (!isAskedFor) return media;
  // The answer may still be that for the item before, and its buttons would buy that one.
  return data?.id === media.id ? data : undefined;
}

async function fetchEpisode(media: MediaObject): Promise<MediaObject> {
  try {
    return await mw.catalog.getEpisodeById(media.id, { vendor: media.vendor });
  } catch (error) {
    Log.error('MediaDetailsTemplate', 'Failed to fetch episode details:', error);
    return media;
  }
}
