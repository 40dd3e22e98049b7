import { setTimeout as sleep } from 'node:timers/promises';
import type { BrowserContext, CDPSession, Page } from 'playwright-core';
import type { Records } from './probe';

const KEY_CODES = { ArrowLeft: 37, ArrowUp: 38, ArrowRight: 39, ArrowDown: 40, Enter: 13, Escape: 27 };
export type Key = keyof typeof KEY_CODES | `${number}`;

export const PATIENCE_MS = 30_000;

/** Longer than the pause after which the client loads its player. */
const IDLE_WORK_MS = 1700;

/** One page under measurement. */
export class Tab {
  private constructor(
    readonly page: Page,
    private readonly devTools: CDPSession,
  ) {}

  /** Opens `url` with empty browser caches. Fails if the page throws meanwhile. */
  static async use<Result>(context: BrowserContext, url: string, act: (tab: Tab) => Promise<Result>): Promise<Result> {
    const page = await context.newPage();
    const pageError = new Promise<never>((_, reject) => page.on('pageerror', reject));
    const open = async () => {
      const tab = new Tab(page, await context.newCDPSession(page));
      await tab.devTools.send('Network.clearBrowserCache');
      await tab.devTools.send('Performance.enable');
      await page.goto(url, { waitUntil: 'commit' });
      return tab;
    };
    try {
      return await Promise.race([open().then(act), pageError]);
    } catch (cause) {
      throw new Error(`Could not measure ${url}`, { cause });
    } finally {
      await page.close();
    }
  }

  async slowProcessor(rate: number): Promise<void> {
    await this.devTools.send('Emulation.setCPUThrottlingRate', { rate });
  }

  async slowNetwork(megabitsPerSecond: number, latencyMs: number): Promise<void> {
    const bytesPerSecond = (megabitsPerSecond * 1e6) / 8;
    await this.devTools.send('Network.enable');
    await this.devTools.send('Network.emulateNetworkConditions', {
      offline: false,
      latency: latencyMs,
      downloadThroughput: bytesPerSecond,
      uploadThroughput: bytesPerSecond,
    });
  }

  /** What has happened since the last call. Waits for one of the `awaited`, and fails if none comes. */
  async take(awaited: keyof Records): Promise<Records> {
    const records = await this.takeWithin(PATIENCE_MS, awaited);
    if (records[awaited].length === 0) throw new Error(`The page showed no ${awaited}`);
    return records;
  }

  takeWithin(patienceMs: number, awaited: keyof Records): Promise<Records> {
    return this.page.evaluate((args) => probe.take(...args), [patienceMs, awaited] as const);
  }

  async forget(): Promise<void> {
    await this.takeWithin(0, 'keys');
  }

  /** Waits until the page has done what it keeps for idle time, and forgets what has happened so far. */
  async settle(): Promise<void> {
    // After a key the probe looks for a picture in each frame.
    await this.forget();
    await this.page.waitForLoadState('networkidle');
    await sleep(IDLE_WORK_MS);
    await this.waitUntil(() => [...document.images].every(({ complete }) => complete));
    for (let attempt = 0; attempt < 30; attempt++) {
      if ((await this.measureTaskMs(() => sleep(300))) < 10) return this.forget();
    }
    throw new Error('The page never comes to rest');
  }

  /** Playwright's own waiting, and its locators, would put more than a megabyte of their code into the page's heap. */
  async waitUntil(isReached: () => boolean): Promise<void> {
    const endMs = Date.now() + PATIENCE_MS;
    while (!(await this.page.evaluate(isReached))) {
      if (Date.now() > endMs) throw new Error(`Waited in vain for ${isReached}`);
      await sleep(50);
    }
  }

  /** All time that the main thread spends on anything during `act`. */
  async measureTaskMs(act: () => Promise<void>): Promise<number> {
    const read = async () => {
      const { metrics } = await this.devTools.send('Performance.getMetrics');
      return (metrics.find(({ name }) => name === 'TaskDuration')?.value ?? Number.NaN) * 1000;
    };
    const beforeMs = await read();
    await act();
    return (await read()) - beforeMs;
  }

  async measureMemory(): Promise<{ heapKb: number; nodes: number }> {
    // What the first collection frees may have held on to more.
    for (let pass = 0; pass < 3; pass++) await this.devTools.send('HeapProfiler.collectGarbage');
    const { usedSize } = await this.devTools.send('Runtime.getHeapUsage');
    const { nodes } = await this.devTools.send('Memory.getDOMCounters');
    return { heapKb: usedSize / 1000, nodes };
  }

  async press(key: Key): Promise<void> {
    await Promise.all([this.sendKey('rawKeyDown', key), this.sendKey('keyUp', key)]);
  }

  pressEach(keys: readonly Key[], intervalMs: number): Promise<void> {
    return onTheBeat(keys, intervalMs, (key) => this.press(key));
  }

  async hold(key: Key, count: number, intervalMs: number): Promise<void> {
    await onTheBeat(times(count, key), intervalMs, (_, index) => this.sendKey('rawKeyDown', key, index > 0));
    await this.sendKey('keyUp', key);
  }

  private async sendKey(type: 'rawKeyDown' | 'keyUp', key: Key, autoRepeat = false): Promise<void> {
    await this.devTools.send('Input.dispatchKeyEvent', keyEvent(type, key, autoRepeat));
  }
}

export function keyEvent(type: 'rawKeyDown' | 'keyUp', key: Key, autoRepeat = false) {
  const windowsVirtualKeyCode = key in KEY_CODES ? KEY_CODES[key as keyof typeof KEY_CODES] : key.charCodeAt(0);
  return { type, key, code: key, windowsVirtualKeyCode, autoRepeat };
}

export function times(count: number, key: Key): Key[] {
  return Array.from({ length: count }, () => key);
}

/** Like a remote control, it doesn't wait for a page that is behind. */
async function onTheBeat(keys: readonly Key[], intervalMs: number, send: (key: Key, index: number) => Promise<void>) {
  await Promise.all(keys.map((key, index) => sleep(index * intervalMs).then(() => send(key, index))));
}
