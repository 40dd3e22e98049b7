import { expect, test } from 'vitest';
import { expandDottedKeys } from '../../../core/dottedKeys';
import { createBaseColors } from './baseColors';
import { darken, getTextColorOn, transparent } from './color';
import { addLaterColors } from './LaterStylesUpdater';
import type { Palette } from './palette';
import { builtInPalette, getColorPaletteFromObject } from './palette';

function changedPaths(before: unknown, after: unknown, path: string[] = []): string[] {
  if (typeof before !== 'object' || before === null) return before === after ? [] : [path.join('.')];
  return Object.entries(before).flatMap(([name, value]) => changedPaths(value, Object(after)[name], [...path, name]));
}

function treeOf(palette: Palette) {
  const { shades, ...tree } = addLaterColors(createBaseColors(palette));
  return tree;
}

test('a styling of the menu’s base colour changes four colours of the tree', () => {
  const [palette, isStyled] = getColorPaletteFromObject({ menu: { base: '#123456' } });
  expect(isStyled).toBe(true);
  expect(changedPaths(treeOf(builtInPalette), treeOf(palette)).sort()).toEqual([
    'listView.item.focused.background',
    'mainMenu.button.background.focused',
    'mainMenu.button.selectionIndicator',
    'settingsScreen.feedback.reasonButton.indicator.selected.border',
  ]);
});

test.each([
  {},
  { unknown: 'red' },
  { base1: 7 },
  { 'base1.deeper': 'red' },
  { menu: 'red' },
  { 'epg.grid.tile.active': 'red' },
])('the schema %j gives no colour', (schema) =>
  expect(getColorPaletteFromObject(expandDottedKeys(schema))).toEqual([builtInPalette, false]),
);

test.each([
  ['#CB2828', 0.3, 'rgba(203, 40, 40, 0.3)'],
  ['rgba(1, 2, 3, 0.5)', 0.8, 'rgba(1, 2, 3, 0.8)'],
  ['black', 0, 'rgba(0, 0, 0, 0)'],
  ['transparent', 0.5, 'transparent'],
])('%s at alpha %d is %s', (color, alpha, faded) => expect(transparent(color, alpha)).toBe(faded));

test.each([
  ['white', 'rgba(153, 153, 153, 1)'],
  ['black', 'rgba(0, 0, 0, 1)'],
  ['#0085FF', 'rgba(0, 80, 153, 1)'],
  ['rgba(255, 170, 170, 0.5)', 'rgba(255, 0, 0, 0.5)'],
])('%s darkened is %s', (color, darker) => expect(darken(color, 0.4)).toBe(darker));

test.each([
  ['#23BED5', 'black'],
  ['#CB2828', 'white'],
  ['#313436', 'white'],
])('a text on %s is %s', (color, text) => expect(getTextColorOn(color)).toBe(text));
