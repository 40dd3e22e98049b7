/*
 * Checks the row of page numbers for both kinds of device, writing each undefined entry as "…" so
 * that a whole row compares as one string.
 */
import { afterEach, expect, it, vi } from 'vitest';

const flags = vi.hoisted(() => ({ isBigScreen: true }));
vi.mock('../../../platform/flags', async (original) => Object.assign(flags, await original<object>(), flags));

afterEach(() => vi.resetModules());

it.each([
  ['big screen', 10, { 1: '12345…10', 3: '12345…10', 4: '1…23456…10', 7: '1…56789…10', 8: '1…678910', 10: '1…678910' }],
  ['big screen', 6, { 3: '12345…6', 4: '1…23456' }],
  ['big screen', 2, { 1: '12', 2: '12' }],
  ['phone', 10, { 2: '123…10', 3: '1…234…10', 8: '1…789…10', 9: '1…8910' }],
])('shows the pages around the current one on a %s, of %i', async (device, total, expected) => {
  flags.isBigScreen = device === 'big screen';
  // The module fixes the width of its window as it loads, so it is imported after the flag is set,
  // and `afterEach` resets the modules for the next case.
  const { listShownPages } = await import('./pageWindow');
  for (const [current, pages] of Object.entries(expected)) {
    const shown = listShownPages(Number(current), total).map((page) => page ?? '…');
    expect([current, shown.join('')]).toEqual([current, pages]);
  }
});
