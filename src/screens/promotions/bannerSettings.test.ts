import { expect, it } from 'vitest';
import { ComponentType } from '../../cms/componentTypes';
import { BuildPlatform } from '../../platform/buildPlatform';
import { onDevice } from '../../testing/onDevice';
import { componentOf } from '../../testing/pageRecords';

it.each([
  { type: ComponentType.Hotspot, settings: {}, expected: { rotationTimeout: 10, enabledVideoPlayback: false } },
  { type: ComponentType.Hotspot, settings: { bannerRotation: 0 }, expected: { rotationTimeout: 0 } },
  { type: ComponentType.Hotspot, settings: { bannerRotation: '8' }, expected: { rotationTimeout: 8 } },
  {
    type: ComponentType.HeroBanner,
    settings: { enabledVideoPlayback: false, autoNextItemPlaybackTimeout: 'soon' },
    expected: { enabledVideoPlayback: false, enabledAutoNextItemPlayback: true, autoNextItemPlaybackTimeout: 30 },
  },
  {
    type: ComponentType.DynamicBanner,
    settings: { bannerRotation: 5 },
    expected: { rotationTimeout: 0, enabledVideoPlayback: true, enabledAutoNextItemPlayback: false },
  },
])('reads the settings $settings of a $type', async ({ type, settings, expected }) => {
  await onDevice(BuildPlatform.AndroidTV);
  const { getPromotionalBannerSettings } = await import('./bannerSettings');
  expect(getPromotionalBannerSettings({ ...componentOf('', type), settings })).toMatchObject(expected);
});

it.each([
  { platform: BuildPlatform.AndroidTV, startMuted: false },
  { platform: BuildPlatform.Web, startMuted: true },
])('starts previews on $platform with startMuted $startMuted', async ({ platform, startMuted }) => {
  await onDevice(platform);
  const { getPromotionalBannerSettings } = await import('./bannerSettings');
  const hero = componentOf('', ComponentType.HeroBanner);
  expect(getPromotionalBannerSettings(hero)).toMatchObject({ startMuted });
});
