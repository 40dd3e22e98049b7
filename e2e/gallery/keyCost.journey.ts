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

for (const story of ['FiniteList', 'FlatList']) {
  test(`a held key draws little more than the two items that change, ${story}`, async ({ gallery, page }) => {
    await gallery.open(`HeldKey/${story}`);
    await expect(page.locator('[data-focused]')).toHaveText(/item 0/i);
    const step = async () => {
      await page.keyboard.down('ArrowDown');
      await page.waitForTimeout(120);
    };
    // Until the list begins to slide.
    for (let key = 0; key < 12; key++) await step();
    const readIndex = async () => Number((await page.locator('[data-focused]').textContent())?.slice(5));
    const first = await readIndex();
    const pieceCount = await countDrawnPieces(page, async () => {
      for (let key = 0; key < 12; key++) await step();
    });
    const stepCount = (await readIndex()) - first;
    // Each step changes two items, so none at all would mean that the browser no longer tells.
    expect(pieceCount / stepCount).toBeGreaterThanOrEqual(1);
    expect(pieceCount / stepCount).toBeLessThan(9);
  });
}

const CASES = [
  { story: 'Grid', stride: 6, keys: 9, rectangles: 0, mountings: 0 },
  // Its window follows whenever the keys seem to rest, which on a busy machine is often.
  { story: 'FiniteList', stride: 1, keys: 6, rectangles: 0 },
  // The content for the search; the content and the element to scroll to it, and near the start also the first one.
  { story: 'FlatList', stride: 1, keys: 32, rectangles: 5, mountings: 10 },
];

for (const { story, stride, keys, rectangles, mountings = keys } of CASES) {
  test(`a held key renders two elements, measures none again and lets the browser's focus wait, ${story}`, async ({
    gallery,
    page,
  }) => {
    await page.addInitScript(countCosts);
    await gallery.open(`HeldKey/${story}`);
    await expect(page.locator('[data-focused]')).toHaveText(/item 0/i);
    await page.evaluate(() => document.fonts.ready);
    await page.waitForTimeout(1000);

    let mountCount = 0;
    let isKnown = false;
    for (let key = 0; key < keys; key++) {
      const { rendered, measurements, focusMoves, mounts } = await page.evaluate(repeatKey);
      const changed = [key, key + 1].map((step) => `item ${step * stride}`).sort();
      expect(rendered.map((text) => text.toLowerCase())).toEqual(changed);
      expect(focusMoves).toBe(0);
      if (isKnown) expect(measurements, `rectangles for key ${key}`).toBeLessThanOrEqual(rectangles);
      isKnown = !mounts;
      if (mounts) mountCount++;
    }
    expect(mountCount, 'keys after which more was rendered').toBeLessThanOrEqual(mountings);
    await expect(page.locator(':focus').or(page.locator(':focus *')).and(page.locator('[data-focused]'))).toBeVisible();
  });
}
