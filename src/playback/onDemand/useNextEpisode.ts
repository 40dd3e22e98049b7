import { useCallback, useEffect, useMemo, useState } from 'react';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { TitleObject } from '../../model/media/TitleObject';
import { findNextEpisode } from './findNextEpisode';

interface Series {
  readonly episodes: readonly TitleObject[];
  readonly currentEpisode: TitleObject | undefined;
}

interface Reload {
  readonly listed: TitleObject;
  readonly episode: TitleObject | undefined;
}

/** Where lists come without entitlements, the next episode is none until it has been loaded by itself. */
export function useNextEpisode({ episodes, currentEpisode }: Series) {
  const listed = useMemo(() => currentEpisode && findNextEpisode(episodes, currentEpisode), [episodes, currentEpisode]);
  const [reload, setReload] = useState<Reload>();
  const [request, setRequest] = useState<{ readonly listed: TitleObject | undefined }>();
  const isLazy = mw.configuration.isLazyEntitlementCheckEnabled;

  useEffect(() => {
    if (!listed || !(isLazy || request?.listed === listed)) return;
    let isWanted = true;
    void fetchEpisode(listed).then((episode) => isWanted && setReload({ listed, episode }));
    return () => {
      isWanted = false;
    };
  }, [listed, isLazy, request]);

  /** As after a purchase. */
  const refreshNextEpisode = useCallback(() => setRequest({ listed }), [listed]);
  // A new list brings the episode anew, but without its entitlement where that is loaded by itself.
  const isReloaded = isLazy ? reload?.listed.id === listed?.id : reload?.listed === listed;
  if (isReloaded) return { nextEpisode: reload?.episode, refreshNextEpisode };
  return { nextEpisode: isLazy ? undefined : listed, refreshNextEpisode };
}

async function fetchEpisode({ id, episode }: TitleObject): Promise<TitleObject | undefined> {
  try {
    return await mw.catalog.getEpisodeById(id, { vendor: episode?.vendor });
  } catch (error) {
    Log.error('useNextEpisode', `Error loading episode with id ${id}:`, error);
    return undefined;
  }
}
