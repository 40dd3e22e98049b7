import { expect, it } from 'vitest';
import { ComponentType } from '../../cms/componentTypes';
import { ContentQueryFlags } from '../../model/catalog/ContentFilter';
import { BuildPlatform } from '../../platform/buildPlatform';
import { onDevice } from '../../testing/onDevice';

const { DynamicBanner, HeroBanner, Hotspot, Swimlane, SwimlaneWithHighlightedBanner: Highlighted } = ComponentType;
const { AndroidTV, Web } = BuildPlatform;
const { ShortSynopsis, None } = ContentQueryFlags;

it.each([
  {
    on: AndroidTV,
    banners: [DynamicBanner],
    rows: [Highlighted, Swimlane],
    refused: true,
    place: 0,
    flags: ShortSynopsis,
  },
  { on: Web, banners: [DynamicBanner], rows: [Highlighted, Swimlane], refused: false, place: 0, flags: None },
  { on: AndroidTV, banners: [HeroBanner], rows: [Highlighted, Swimlane], refused: false, place: 2, flags: None },
  { on: Web, banners: [Hotspot], rows: [Highlighted], refused: true, place: 2, flags: None },
  { on: AndroidTV, banners: [], rows: [Highlighted], refused: false, place: 0, flags: None },
])('under $banners on $on, a row with a banner of its own may stand from $place on', async (page) => {
  await onDevice(page.on);
  const rules = await import('./homeBanners');
  const available = { componentTypes: page.rows, promotionalBannerTypes: page.banners };
  expect(rules.geDefaultUnsupportedComponentTypes(available)).toEqual(page.refused ? [Highlighted] : []);
  expect(rules.getDefaultComponentsPlacement(available)[Highlighted] ?? 0).toBe(page.place);
  expect(rules.getContentQueryFlagsForDynamicBanner(available)).toBe(page.flags);
});
