import { useEffect, useState } from 'react';
import { Log } from '../../core/log';
import type { MediaObject } from '../../model/media/MediaObject';
import type { MediaPlayerParams } from '../../ui/frame/navigation/AppRouteParams';
import { getMediaById } from '../browse/actions/getMediaById';

interface RouteMedia {
  readonly source: MediaObject;
  readonly wish: MediaPlayerParams;
}

/** What the route names. It may name it by its id; until that is known, what played before plays on. */
export function useRouteMedia(wish: MediaPlayerParams): RouteMedia | undefined {
  const { source, id, sourceType, vendor } = wish;
  const [known, setKnown] = useState<RouteMedia>();

  useEffect(() => {
    if (source) return;
    let isWanted = true;
    getMediaById(id, sourceType, vendor).then(
      (fetched) => fetched && isWanted && setKnown({ source: fetched, wish }),
      (error: unknown) =>
        Log.error('MediaPlayerScreen', `Error fetching media for id=${id} sourceType=${sourceType}:`, error),
    );
    return () => {
      isWanted = false;
    };
  }, [wish, source, id, sourceType, vendor]);

  if (source && known?.wish !== wish) setKnown({ source, wish });
  return source ? { source, wish } : known;
}
