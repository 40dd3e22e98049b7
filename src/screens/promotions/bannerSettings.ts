import type { Component } from '../../cms/Page';
import { asNumber } from '../../core/wire';
import { shouldForceAudioMuted } from '../../ui/foundation/mwHooks/useToggleAudioMute';
import { isHeroBanner, isHotspot } from '../pages/stack/componentPredicates';
import type { PromotionalBannerSettings } from './bannerProps';

export const defaultPromotionalBannerSettings: PromotionalBannerSettings = {
  rotationTimeout: 0,
  enabledVideoPlayback: false,
  enabledAutoNextItemPlayback: false,
  autoNextItemPlaybackTimeout: 0,
};

/** What an editor has left out or spelt wrongly takes its usual value. */
export function getPromotionalBannerSettings(component?: Component): PromotionalBannerSettings {
  const settings = component?.settings ?? {};
  const flag = (name: string, usual: boolean) => {
    const value = settings[name];
    return typeof value === 'boolean' ? value : usual;
  };
  const seconds = (name: string, usual: number) => {
    const value = asNumber(settings[name]) ?? -1;
    return value >= 0 ? value : usual;
  };
  const rotationTimeout = seconds('bannerRotation', 10);
  const enabledVideoPlayback = flag('enabledVideoPlayback', true);
  if (isHotspot(component)) return { ...defaultPromotionalBannerSettings, rotationTimeout };
  if (!isHeroBanner(component)) return { ...defaultPromotionalBannerSettings, enabledVideoPlayback };
  return {
    rotationTimeout,
    enabledVideoPlayback,
    enabledAutoNextItemPlayback: flag('enabledAutoNextItemPlayback', true),
    autoNextItemPlaybackTimeout: seconds('autoNextItemPlaybackTimeout', 30),
    showFullScreenIcon: flag('showFullScreenIcon', false),
    startMuted: shouldForceAudioMuted || flag('startMuted', false),
  };
}
