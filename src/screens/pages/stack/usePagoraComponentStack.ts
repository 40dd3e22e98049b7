import { useState } from 'react';
import type { MenuLink } from '../../../cms/Menu';
import type { Component, Page } from '../../../cms/Page';
import { MWError } from '../../../core/errors';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { isDesktopBrowser } from '../../../platform/flags';
import { useChangeEffect } from '../../../ui/foundation/hooks/useChangeEffect';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useLazyEffect } from '../../../ui/foundation/hooks/useLazyEffect';
import { isHeroBanner } from './componentPredicates';
import type { PagoraComponentStackData, StackRules } from './stackData';
import { createEmptyPagoraComponentStackData, parsePage, prepareData } from './stackData';

export interface PagoraComponentStackOptions extends StackRules {
  readonly tag: string;
  /** Another object is another link, and is fetched. */
  readonly link?: MenuLink;
  /** In place of the content service's `getPage`, for a screen that has a quicker way to its page. */
  readonly fetchPage?: (link: MenuLink) => Promise<Page>;
  /** Told only on a page with a hero banner. */
  readonly onAllowBackgroundPlayback?: (allowed: boolean) => void;
  readonly onFetchedGrid?: (grid: Component) => void;
  readonly onFetchedGridMenu?: (gridMenu: Component) => void;
  readonly onFetchingStarted?: () => void;
  readonly onFetchingFinished?: () => void;
}

interface FetchState {
  readonly fetching: boolean;
  /** Why the latest fetch failed. The data is then still that of the page before. */
  readonly error?: MWError;
}

export interface PagoraComponentStack extends PagoraComponentStackData, FetchState {
  readonly refetch: () => void;
}

/** The page behind a link, ready to be shown as a stack of rows. Of fetches that overlap, the newest wins. */
export function usePagoraComponentStack(options: PagoraComponentStackOptions): PagoraComponentStack {
  const { tag, link, fetchPage = (wanted) => mw.cms.getPage(wanted) } = options;
  const [data, setData] = useState(createEmptyPagoraComponentStackData);
  const [state, setState] = useState<FetchState>({ fetching: true });
  const [attempt, setAttempt] = useState(0);
  const refetch = useFunction(() => {
    setState({ fetching: true });
    setAttempt((count) => count + 1);
  });
  const readPage = useFunction((page: Page) => prepareData(parsePage(tag, page, options), options));

  useLazyEffect(() => {
    if (!link) {
      setData(createEmptyPagoraComponentStackData());
      setState({ fetching: false });
      return;
    }
    let isWanted = true;
    const load = async () => {
      try {
        const page = await fetchPage(link);
        if (!isWanted) return;
        setData(readPage(page));
        setState({ fetching: false });
      } catch (error) {
        if (!isWanted) return;
        Log.error(tag, `Error fetching page "${link.slug}":`, error);
        setState({ fetching: false, error: MWError.fromUnknown(error) });
      }
    };
    if (!state.fetching) setState({ fetching: true });
    void load();
    return () => {
      isWanted = false;
    };
  }, [link, attempt]);

  useChangeEffect(
    () => setData((held) => prepareData(held, options)),
    [options.getUnsupportedComponentTypes, options.getContentQueryFlags],
  );

  useLazyEffect(() => {
    const hero = data.promotionalBanners.find(isHeroBanner);
    if (hero) options.onAllowBackgroundPlayback?.(allowsBackgroundPlayback(hero));
  }, [data]);
  useLazyEffect(() => {
    if (data.grid) options.onFetchedGrid?.(data.grid);
    if (data.gridMenu) options.onFetchedGridMenu?.(data.gridMenu);
  }, [data.grid, data.gridMenu]);
  useLazyEffect(() => {
    if (state.fetching) options.onFetchingStarted?.();
    else options.onFetchingFinished?.();
  }, [state.fetching]);

  return { ...data, ...state, refetch };
}

function allowsBackgroundPlayback({ settings }: Component): boolean {
  // There the tiles need the player for their previews.
  if (isDesktopBrowser && mw.configuration.isTilePlaybackEnabled) return false;
  return Boolean(settings?.allowBackgroundPlayback ?? true);
}
