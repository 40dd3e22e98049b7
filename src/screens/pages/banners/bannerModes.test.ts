import { expect, it } from 'vitest';
import { ComponentType } from '../../../cms/componentTypes';
import { Menu } from '../../../cms/Menu';
import { TitleObject } from '../../../model/media/TitleObject';
import { BuildPlatform } from '../../../platform/buildPlatform';
import { onDevice } from '../../../testing/onDevice';
import { componentOf } from '../../../testing/pageRecords';
import {
  applyOverlapToPromotionalBannerItemHeight,
  getMediaFromItemData,
  getPromotionalBannerModeForComponent,
  getPromotionalBannerModeFromDataSource,
  isDynamicBannerDataSource,
} from './bannerModes';
import { PromotionalBannerMode } from './PromotionalBannerMode';

const { Full, Hero, Dynamic } = PromotionalBannerMode;
const props = { defaultMode: Full, overlapHeight: 110 };

it.each([
  { type: ComponentType.Hotspot, asSource: Full, asRow: Full },
  { type: ComponentType.HeroBanner, asSource: Hero, asRow: Hero },
  { type: ComponentType.DynamicBanner, asSource: Dynamic, asRow: undefined },
  { type: ComponentType.Swimlane, asSource: Full, asRow: undefined },
])('gives a $type the mode $asSource as a source and $asRow as a row', ({ type, asSource, asRow }) => {
  expect(getPromotionalBannerModeFromDataSource(componentOf('', type), Full)).toBe(asSource);
  expect(getPromotionalBannerModeForComponent(componentOf('', type), props)).toBe(asRow);
});

it('takes media and menu entries for what a dynamic banner shows, whatever an entry calls its type', () => {
  const film = new TitleObject('film');
  const items = [film, new Menu({ ...Menu.empty, type: 'hotspot' }), undefined];
  expect(items.map(isDynamicBannerDataSource)).toEqual([true, true, false]);
  expect(items.map(getMediaFromItemData)).toEqual([film, undefined, undefined]);
});

it.each([
  { mode: Full, height: 500, given: props, left: 390 },
  { mode: Hero, height: 500, given: props, left: 500 },
  { mode: Full, height: 80, given: props, left: 0 },
  { mode: Full, height: 500, given: undefined, left: 500 },
])('leaves $left of a $mode banner of $height', ({ mode, height, given, left }) => {
  expect(applyOverlapToPromotionalBannerItemHeight(mode, height, given)).toBe(left);
});

it.each([
  { platform: BuildPlatform.Web, modes: [] },
  { platform: BuildPlatform.PhoneBrowser, modes: [Full] },
  { platform: BuildPlatform.Tizen, modes: [Hero] },
])('debounces $modes on $platform', async ({ platform, modes }) => {
  await onDevice(platform);
  const { shouldDebounceItemDataUpdates } = await import('./bannerModes');
  expect(Object.values(PromotionalBannerMode).filter(shouldDebounceItemDataUpdates)).toEqual(modes);
});
