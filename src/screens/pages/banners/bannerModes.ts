import type { Menu } from '../../../cms/Menu';
import { isMenu } from '../../../cms/Menu';
import type { Component } from '../../../cms/Page';
import type { MediaObject } from '../../../model/media/MediaObject';
import { isDesktopBrowser, isMobile } from '../../../platform/flags';
import type { StyleProp } from '../../../ui/foundation/elements/style';
import type { Insets } from '../../../ui/foundation/hooks/useSafeAreaInsetsFixed';
import { isDynamicBanner, isHeroBanner, isHotspot } from '../stack/componentPredicates';
import { PromotionalBannerMode } from './PromotionalBannerMode';

const { Full, Hero, Dynamic } = PromotionalBannerMode;

/** What a dynamic banner shows: the focused item of the rows below it. */
export type BannerItem = MediaObject | Menu;

export type BannerDataSource = Component | BannerItem;

export interface PromotionalBannerProps {
  /** The mode of a hotspot. */
  readonly defaultMode: PromotionalBannerMode;
  /** How far the rows reach over the banner's bottom. */
  readonly overlapHeight?: number;
  readonly insets?: Partial<Insets>;
  readonly style?: StyleProp;
}

/** Such a banner lays information over a menu entry, and expands without animation. */
export function isOverlaySuppported(mode: PromotionalBannerMode): boolean {
  return mode === Dynamic;
}

export function isUninterruptiblePreviewPlaybackSupported(mode: PromotionalBannerMode): boolean {
  return mode === Hero;
}

export function requiresBigScreenOverlap(mode: PromotionalBannerMode): boolean {
  return mode !== Hero;
}

/** The banner stays in place, and the rows move under it. */
export function requiresFixedVerticalNavigation(mode: PromotionalBannerMode): boolean {
  return mode === Dynamic;
}

export function shouldDebounceItemDataUpdates(mode: PromotionalBannerMode): boolean {
  return !isDesktopBrowser && mode === (isMobile ? Full : Hero);
}

export function isHotspotDataSource(source?: BannerDataSource): boolean {
  return isHotspot(findComponent(source));
}

export function isHeroBannerDataSource(source?: BannerDataSource): boolean {
  return isHeroBanner(findComponent(source));
}

export function isDynamicBannerDataSource(source?: BannerDataSource): boolean {
  return source !== undefined && !isHotspotDataSource(source) && !isHeroBannerDataSource(source);
}

export function getMediaFromItemData(item?: BannerItem): MediaObject | undefined {
  return isMenu(item) ? undefined : item;
}

export function getPromotionalBannerModeFromDataSource(
  source: BannerDataSource | undefined,
  defaultMode: PromotionalBannerMode | undefined,
): PromotionalBannerMode | undefined {
  if (isDynamicBanner(findComponent(source))) return Dynamic;
  return isHeroBannerDataSource(source) ? Hero : source && defaultMode;
}

/** None for a dynamic banner, which shows what the rows tell it to. */
export function getPromotionalBannerDataSource(component?: Component): Component | undefined {
  return isHeroBanner(component) || isHotspot(component) ? component : undefined;
}

export function getPromotionalBannerModeForComponent(
  component: Component | undefined,
  props?: PromotionalBannerProps,
): PromotionalBannerMode | undefined {
  return getPromotionalBannerModeFromDataSource(getPromotionalBannerDataSource(component), props?.defaultMode);
}

/** The height that a banner of this height takes in its stack. */
export function applyOverlapToPromotionalBannerItemHeight(
  mode: PromotionalBannerMode | undefined,
  height: number,
  props?: PromotionalBannerProps,
): number {
  if (!props) return height;
  const overlap = mode && requiresBigScreenOverlap(mode) ? (props.overlapHeight ?? 0) : 0;
  return Math.max(0, height - overlap);
}

/** A menu entry has a `type` too, in which an editor may have written anything. */
function findComponent(source?: BannerDataSource): Component | undefined {
  return source && 'dataSource' in source ? source : undefined;
}
