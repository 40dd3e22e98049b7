import { seededRandom } from '../../src/testing/seededRandom';
import { DIRECTIONS } from './GalleryPage';
import { expect, test } from './galleryJourney';
import type { Stroke } from './walkInPage';
import { walkInPage } from './walkInPage';

const KEYS_EACH_DIRECTION = 5000;
/** `WALK_SEED=7` takes other ways. */
const SEED = Number(process.env.WALK_SEED ?? 1);

const ARROWS = { ArrowLeft: 37, ArrowUp: 38, ArrowRight: 39, ArrowDown: 40 };
const LETTERS = { a: 65, f: 70, 7: 55 };

const PLACES = ['sideMenu', 'button', 'row', 'list', 'late', 'busy'];
const CONTROLS = ['input', 'eager input', 'toggle', 'checkbox', 'arrow selector'];
/** A select has no name but that of any modal. */
const SELECTS = ['modal', 'selection'];
const POPUPS = ['popup', 'nested popup', 'lazy popup', 'low popup', 'high popup', 'emergency popup'];
const EVENTS = ['toast', 'typing', 'stacked popups', 'moved by a held key'];
const UPHEAVALS = ['vanished while focused', 'disabled while focused'];

function planStrokes(seed: number): Stroke[] {
  const random = seededRandom(seed);
  const strokes: Stroke[] = [];
  let left = KEYS_EACH_DIRECTION;
  const add = (keys: Record<string, number>, wanted = 1) => {
    const [key = '', keyCode = 0] = Object.entries(keys)[random(Object.keys(keys).length)] ?? [];
    const count = Math.min(wanted, left);
    strokes.push({ key, keyCode, count });
    left -= count;
  };
  while (left > 0) {
    const chance = random(100);
    if (chance < 69) add(ARROWS);
    else if (chance < 72) add(ARROWS, 2 + random(12));
    else if (chance < 90) add({ Enter: 13 });
    else if (chance < 95) add({ Escape: 27 });
    else add(LETTERS);
  }
  return strokes;
}

for (const [index, direction] of DIRECTIONS.entries()) {
  test(`random keys never lose the focus, ${direction}`, { tag: '@long' }, async ({ gallery, page }) => {
    test.setTimeout(600_000);
    await gallery.open('Crowd', direction);
    await expect(page.locator('[data-focused]')).toHaveCount(1);

    const { fault, trail, keyCount, seen } = await page.evaluate(walkInPage, planStrokes(2 * SEED + index));
    expect(fault, `WALK_SEED=${SEED}, key ${keyCount}, after\n${trail.join('\n')}\n`).toBeUndefined();
    expect(keyCount).toBe(KEYS_EACH_DIRECTION);
    const missed = [PLACES, CONTROLS, SELECTS, POPUPS, EVENTS, UPHEAVALS].flat().filter((kind) => !seen[kind]);
    expect(missed, `never reached with WALK_SEED=${SEED}`).toEqual([]);
  });
}
