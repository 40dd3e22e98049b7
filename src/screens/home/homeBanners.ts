import { ComponentType } from '../../cms/componentTypes';
import { ContentQueryFlags } from '../../model/catalog/ContentFilter';
import { isBigScreen, isDesktopBrowser } from '../../platform/flags';
import type { AvailableComponentTypes, ComponentsPlacement } from '../pages/stack/stackData';

const { DynamicBanner, HeroBanner, Hotspot, SwimlaneWithHighlightedBanner } = ComponentType;

/** It follows the focus of a remote control. */
export const isDynamicBannerSupported = isBigScreen && !isDesktopBrowser;

const hasDynamicBanner = ({ promotionalBannerTypes }: AvailableComponentTypes) =>
  isDynamicBannerSupported && promotionalBannerTypes.includes(DynamicBanner);

const hasOtherBanner = ({ promotionalBannerTypes }: AvailableComponentTypes) =>
  promotionalBannerTypes.includes(HeroBanner) || promotionalBannerTypes.includes(Hotspot);

/** A row with a banner of its own would stand against the page's. */
export function geDefaultUnsupportedComponentTypes(available: AvailableComponentTypes): readonly ComponentType[] {
  const isOnlyKind = available.componentTypes.every((type) => type === SwimlaneWithHighlightedBanner);
  const isRefused = hasDynamicBanner(available) || (hasOtherBanner(available) && isOnlyKind);
  return isRefused ? [SwimlaneWithHighlightedBanner] : [];
}

export function getDefaultComponentsPlacement(available: AvailableComponentTypes): ComponentsPlacement {
  const isMoved = hasOtherBanner(available) && !hasDynamicBanner(available);
  return isMoved ? { [SwimlaneWithHighlightedBanner]: 2 } : {};
}

export function getDefaultUnsupportedPromotionalBannerTypes(): readonly ComponentType[] {
  return isDynamicBannerSupported ? [] : [DynamicBanner];
}

/** A dynamic banner tells about the focused item. */
export function getContentQueryFlagsForDynamicBanner(available: AvailableComponentTypes): ContentQueryFlags {
  return hasDynamicBanner(available) ? ContentQueryFlags.ShortSynopsis : ContentQueryFlags.None;
}
