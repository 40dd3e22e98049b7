import { expect, it } from 'vitest';
import { ComponentType } from '../../../cms/componentTypes';
import type { Component } from '../../../cms/Page';
import { componentOf, pageOf } from '../../../testing/pageRecords';
import type { AvailableComponentTypes } from './stackData';
import { parsePage, prepareData, sortComponents } from './stackData';

const { Swimlane, Hotspot, HeroBanner, DynamicBanner, Grid, GridMenu, SwimlaneMenu } = ComponentType;
const Highlighted = ComponentType.SwimlaneWithHighlightedBanner;
const TYPES: Record<string, ComponentType> = {
  spot: Hotspot,
  hero: HeroBanner,
  dynamic: DynamicBanner,
  grid: Grid,
  menu: GridMenu,
  high: Highlighted,
};

const rows = (names: string) => names.split(' ').map((name) => componentOf(name, TYPES[name.replace(/\d/, '')]));
const titles = (components: readonly Component[]) => components.map(({ title }) => title).join(' ');
const parse = (names: string, unsupported: ComponentType[] = []) =>
  parsePage('Test', pageOf(rows(names)), { drawsGrids: true, getUnsupportedPromotionalBannerTypes: () => unsupported });

it.each([
  { page: 'spot a dynamic hero1 hero2', unsupported: [], banners: 'hero1 dynamic' },
  { page: 'spot1 a spot2', unsupported: [], banners: 'spot1' },
  { page: 'dynamic spot a', unsupported: [DynamicBanner], banners: 'spot' },
  { page: 'hero dynamic a', unsupported: [HeroBanner, Swimlane], banners: 'dynamic' },
])('shows "$banners" above the one row of "$page"', ({ page, unsupported, banners }) => {
  const data = parse(page, unsupported);
  expect([titles(data.promotionalBanners), titles(data.components)]).toEqual([banners, 'a']);
});

it.each([
  { page: 'spot grid', types: [], grid: 'grid' },
  { page: 'menu', types: [], gridMenu: 'menu' },
  { page: 'grid menu', types: [Swimlane, SwimlaneMenu] },
  { page: 'hero', types: [] },
])('takes a grid for the whole page only where it is the one row: "$page"', ({ page, types, grid, gridMenu }) => {
  const data = parse(page);
  expect(data.components.map(({ type }) => type)).toEqual(types);
  expect([data.grid?.title, data.gridMenu?.title]).toEqual([grid, gridMenu]);
});

it.each([
  { before: 'a high b c', index: 2, after: 'a b high c' },
  { before: 'a b c high', index: 2, after: 'a b c high' },
  { before: 'high1 high2 a b c', index: 2, after: 'a b high1 high2 c' },
  { before: 'high a', index: 5, after: 'a high' },
  { before: 'high a', index: undefined, after: 'high a' },
])('places "$before" at $index as "$after"', ({ before, index, after }) => {
  expect(titles(sortComponents(rows(before), { [Highlighted]: index }))).toBe(after);
});

it('tells every rule of the types that another one removes', () => {
  const seen: AvailableComponentTypes[] = [];
  const answer =
    <Answer>(value: Answer) =>
    (available: AvailableComponentTypes) => {
      seen.push(available);
      return value;
    };
  const data = prepareData(parse('hero high a'), {
    getUnsupportedComponentTypes: answer([Highlighted]),
    getComponentsPlacement: answer({}),
    getContentQueryFlags: answer(1),
  });
  expect([titles(data.components), data.contentQueryFlags]).toEqual(['a', 1]);
  expect(seen).toEqual(
    Array(3).fill({ componentTypes: [Highlighted, Swimlane], promotionalBannerTypes: [HeroBanner] }),
  );
});
