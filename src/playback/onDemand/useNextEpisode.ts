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
  const [refreshes, setRefreshes] = useState(0);
  const isLazy = mw.configuration.isLazyEntitlementCheckEnabled;

  // biome-ignore lint/correctness/useExhaustiveDependencies: a refresh is asked for by counting up
  useEffect(() => {
    if (!listed || !isLazy) return;
    let isWanted = true;
    void fetchEpisode(listed).then((episode) => isWanted && setReload({ listed, episode }));
    return () => {
      isWanted = false;
    };
  }, [listed, isLazy, refreshes]);

  const refreshNextEpisode = useCallback(() => setRefreshes((count) => count + 1), []);
  const reloaded = reload?.listed.id === listed?.id ? reload?.episode : undefined;
  return { nextEpisode: isLazy ? reloaded : listed, refreshNextEpisode };
}

async function fetchEpisode({ id, episode }: TitleObject): Promise<TitleObject | undefined> {
  try {
    return await mw.catalog.getEpisodeById(id, { vendor: episode?.vendor });
  } catch (error) {
    Log.error('useNextEpisode', `Error loading episode with id ${id}:`, error);
    return undefined;
  }
}
