import type { Page } from '@playwright/test';
import { expect, test } from './galleryJourney';

interface Fiber {
  readonly child: Fiber | null;
  readonly sibling: Fiber | null;
  readonly alternate: Fiber | null;
  readonly flags: number;
  readonly stateNode: unknown;
}

interface Cost {
  /** The texts of the components that have rendered. A whole list has one long text. */
  readonly rendered: string[];
  measurements: number;
  /** Of the browser's own focus, which costs as much as all the rest of a key. */
  focusMoves: number;
}

declare global {
  var cost: Cost;
}

/** Runs in the page before React, which tells such a hook of each commit. */
function countCosts(): void {
  const HAS_RENDERED = 1;
  globalThis.cost = { rendered: [], measurements: 0, focusMoves: 0 };
  const { getBoundingClientRect } = Element.prototype;
  Element.prototype.getBoundingClientRect = function () {
    cost.measurements++;
    return getBoundingClientRect.call(this);
  };
  addEventListener('focusin', () => cost.focusMoves++, true);

  const textOf = (fiber: Fiber | null): string =>
    fiber?.stateNode instanceof Element ? fiber.stateNode.textContent : fiber ? textOf(fiber.child) : '';
  const visit = (fiber: Fiber) => {
    if (fiber.flags & HAS_RENDERED) cost.rendered.push(textOf(fiber));
    if (fiber.child === fiber.alternate?.child) return;
    for (let child = fiber.child; child; child = child.sibling) visit(child);
  };
  const onCommitFiberRoot = (_renderer: number, root: { current: Fiber }) => visit(root.current);
  const hook = { renderers: new Map(), supportsFiber: true, inject: () => 1, onCommitFiberRoot };
  Object.assign(globalThis, { __REACT_DEVTOOLS_GLOBAL_HOOK__: hook });
}

/** Runs in the page. One repeat of a held key: what answering it costs, and whether anything renders before the next. */
async function repeatKey() {
  globalThis.cost = { rendered: [], measurements: 0, focusMoves: 0 };
  document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { keyCode: 40, repeat: true, bubbles: true }));
  // React renders in microtasks, the last of which are queued by its own effects.
  for (let turn = 0; turn < 10; turn++) await Promise.resolve();
  const { rendered, measurements, focusMoves } = cost;
  globalThis.cost = { rendered: [], measurements: 0, focusMoves: 0 };
  // Timers and frames in turn, so that a list's report, its render and its layout all come first, on any machine.
  for (let turn = 0; turn < 3; turn++) {
    await new Promise((resolve) => setTimeout(resolve, 40));
    await new Promise(requestAnimationFrame);
  }
  return {
    rendered: [...new Set(rendered)].filter(Boolean).sort(),
    measurements,
    focusMoves,
    mounts: cost.rendered.length > 0,
  };
}

/** How many pieces of the page the browser draws anew meanwhile. */
async function countDrawnPieces(page: Page, act: () => Promise<void>): Promise<number> {
  const browser = page.context().browser();
  if (!browser) throw new Error('The page has no browser to trace');
  await browser.startTracing(page, { categories: ['cc'] });
  await act();
  const { traceEvents }: { traceEvents: { name: string; ph: string }[] } = JSON.parse(
    (await browser.stopTracing()).toString(),
  );
  return traceEvents.filter(({ name, ph }) => name === 'RasterTask' && ph === 'X').length;
}

test('a held key draws little more than the two items that change', async ({ gallery, page }) => {
  await gallery.open('HeldKey/List');
  await expect(page.locator('[data-focused]')).toHaveText(/item 0/i);
  const step = async () => {
    await page.keyboard.down('ArrowDown');
    await page.waitForTimeout(120);
  };
  for (let key = 0; key < 12; key++) await step();
  const readIndex = async () => Number((await page.locator('[data-focused]').textContent())?.slice(5));
  const first = await readIndex();
  const pieceCount = await countDrawnPieces(page, async () => {
    for (let key = 0; key < 12; key++) await step();
  });
  const stepCount = (await readIndex()) - first;
  expect(stepCount).toBeGreaterThan(0);
  expect(pieceCount / stepCount).toBeLessThan(9);
});

const CASES = [
  { story: 'Buttons', stride: 6, keys: 9, rendered: 2, mountings: 0 },
  { story: 'List', stride: 1, keys: 30, rendered: 0, mountings: 30 },
];

for (const { story, stride, keys, rendered: renderedCount, mountings } of CASES) {
  test(`a held key renders ${renderedCount} elements, measures none again and lets the browser's focus wait, ${story}`, async ({
    gallery,
    page,
  }) => {
    await page.addInitScript(countCosts);
    await gallery.open(`HeldKey/${story}`);
    await expect(page.locator('[data-focused]')).toHaveText(/item 0/i);
    await page.evaluate(() => document.fonts.ready);
    await page.waitForTimeout(1000);

    let mountCount = 0;
    for (let key = 0; key < keys; key++) {
      const { rendered, measurements, focusMoves, mounts } = await page.evaluate(repeatKey);
      const changed = [key, key + 1].map((step) => `item ${step * stride}`).sort();
      expect(rendered.map((text) => text.toLowerCase())).toEqual(changed.slice(0, renderedCount));
      expect(focusMoves).toBe(0);
      if (key > 0) expect(measurements, `rectangles for key ${key}`).toBe(0);
      if (mounts) mountCount++;
    }
    expect(mountCount, 'keys after which more was rendered').toBeLessThanOrEqual(mountings);
    await expect(page.locator('[data-focused]')).toHaveText(new RegExp(`item ${keys * stride}$`, 'i'));
  });
}
