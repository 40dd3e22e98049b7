import type { Component } from '../../../cms/Page';
import { mw } from '../../../core/mw';
import { isDesktopBrowser } from '../../../platform/flags';
import { isHeroBanner } from '../stack/componentPredicates';

/** Whether a hero banner among these goes on playing while the viewer is in the rows. */
export function allowsBackgroundPlayback(banners: readonly Component[]): boolean {
  const hero = banners.find(isHeroBanner);
  // There the tiles need the player for their previews.
  if (!hero || (isDesktopBrowser && mw.configuration.isTilePlaybackEnabled)) return false;
  return Boolean(hero.settings?.allowBackgroundPlayback ?? true);
}
