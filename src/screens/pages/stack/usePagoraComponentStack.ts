import { useSyncExternalStore } from 'react';
import type { MenuLink } from '../../../cms/Menu';
import type { Component } from '../../../cms/Page';
import { mw } from '../../../core/mw';
import { isDesktopBrowser } from '../../../platform/flags';
import { useChangeEffect } from '../../../ui/foundation/hooks/useChangeEffect';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useLazyEffect } from '../../../ui/foundation/hooks/useLazyEffect';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { isHeroBanner } from './componentPredicates';
import type { LoadedPage, PageRules } from './PageLoader';
import { PageLoader } from './PageLoader';

export interface PagoraComponentStackOptions extends PageRules {
  /** Another object is another link, and is fetched. */
  readonly link?: MenuLink;
  /** Told only on a page with a hero banner. */
  readonly onAllowBackgroundPlayback?: (allowed: boolean) => void;
  readonly onFetchedGrid?: (grid: Component) => void;
  readonly onFetchedGridMenu?: (gridMenu: Component) => void;
  readonly onFetchingStarted?: () => void;
  readonly onFetchingFinished?: () => void;
}

/** The page behind a link, ready to be shown as a stack of rows. */
export function usePagoraComponentStack(options: PagoraComponentStackOptions): LoadedPage {
  const { link } = options;
  const getRules = useFunction(() => options);
  const loader = useLazyValue(() => new PageLoader(getRules));
  const page = useSyncExternalStore(loader.onChange, loader.getPage);

  useLazyEffect(() => {
    if (link) void loader.load(link.slug, () => mw.cms.getPage(link));
    else loader.clear();
    return loader.cancel;
  }, [link]);
  useChangeEffect(() => loader.applyRules(), [options.getUnsupportedComponentTypes, options.getContentQueryFlags]);

  useLazyEffect(() => {
    const hero = page.promotionalBanners.find(isHeroBanner);
    if (hero) options.onAllowBackgroundPlayback?.(allowsBackgroundPlayback(hero));
  }, [page.promotionalBanners]);
  useLazyEffect(() => {
    if (page.grid) options.onFetchedGrid?.(page.grid);
    if (page.gridMenu) options.onFetchedGridMenu?.(page.gridMenu);
  }, [page.grid, page.gridMenu]);
  useLazyEffect(() => {
    if (page.fetching) options.onFetchingStarted?.();
    else options.onFetchingFinished?.();
  }, [page.fetching]);

  return page;
}

function allowsBackgroundPlayback({ settings }: Component): boolean {
  // There the tiles need the player for their previews.
  if (isDesktopBrowser && mw.configuration.isTilePlaybackEnabled) return false;
  return Boolean(settings?.allowBackgroundPlayback ?? true);
}
