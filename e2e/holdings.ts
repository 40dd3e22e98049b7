import type { CDPSession, Page, Request } from '@playwright/test';
import { expect } from '@playwright/test';
import type { Operator } from '../operator/startOperator';

/** What a page holds on to at one moment. */
export interface Holdings {
  readonly timers: number;
  readonly openRequests: number;
  readonly domListeners: number;
  readonly emitterListeners: number;
  /** Those outside the document too. */
  readonly domNodes: number;
  readonly heapKb: number;
}

declare global {
  var pendingTimers: Set<number>;
}

const SAMPLES = 8;
const SAMPLE_INTERVAL_MS = 300;

/** The engine's own, which grow while it compiles what has become hot. */
const ENGINE_NODE_TYPES = ['code', 'hidden', 'native', 'object shape', 'synthetic'];

/** Call it before the page is opened. Answers the function that takes stock. */
export async function watchHoldings(page: Page): Promise<() => Promise<Holdings>> {
  await page.addInitScript(trackTimers);
  const devTools = await page.context().newCDPSession(page);
  const requests = new Set<Request>();
  page.on('request', (request) => request.url().startsWith('http') && requests.add(request));
  page.on('requestfinished', (request) => requests.delete(request));
  page.on('requestfailed', (request) => requests.delete(request));

  return async () => {
    // A stream that plays has requests and timers that come and go. What is left over is there in every sample.
    const least = { timers: Infinity, openRequests: Infinity, domListeners: Infinity, domNodes: Infinity };
    for (let sample = 0; sample < SAMPLES; sample++) {
      await page.waitForTimeout(SAMPLE_INTERVAL_MS);
      await devTools.send('HeapProfiler.collectGarbage');
      const { nodes, jsEventListeners } = await devTools.send('Memory.getDOMCounters');
      least.domNodes = Math.min(least.domNodes, nodes);
      least.domListeners = Math.min(least.domListeners, jsEventListeners);
      least.timers = Math.min(least.timers, await page.evaluate(() => pendingTimers.size));
      least.openRequests = Math.min(least.openRequests, requests.size);
    }
    return { ...least, ...(await readHeap(devTools)) };
  };
}

export function expectNoGrowth(early: Holdings, late: Holdings, tolerances: Holdings): void {
  for (const name of Object.keys(tolerances) as (keyof Holdings)[]) {
    expect.soft(late[name] - early[name], `more ${name} than ${early[name]}`).toBeLessThanOrEqual(tolerances[name]);
  }
}

/**
 * What each round leaves behind fills the heap in both halves. What is made once, or held for a while, does so in one of
 * them: a busy machine may take stock with or without the streams that are read ahead, or with more of their qualities.
 */
export function setAsideHeldForAWhile(early: Holdings, halfWay: Holdings, late: Holdings): Holdings {
  const growthKb = 2 * Math.min(halfWay.heapKb - early.heapKb, late.heapKb - halfWay.heapKb);
  return { ...late, heapKb: early.heapKb + growthKb };
}

/** Runs in the page. */
function trackTimers(): void {
  const { setTimeout, setInterval, clearTimeout } = window;
  const pending = new Set<number>();
  const note = (id: number) => {
    pending.add(id);
    return id;
  };
  const clear = (id: number) => {
    pending.delete(id);
    clearTimeout(id);
  };
  Object.assign(window, {
    pendingTimers: pending,
    setTimeout(callback: (...values: unknown[]) => void, ms?: number, ...values: unknown[]) {
      const id = setTimeout(() => {
        pending.delete(id);
        callback(...values);
      }, ms);
      return note(id);
    },
    setInterval: (...values: Parameters<Window['setInterval']>) => note(setInterval(...values)),
    clearTimeout: clear,
    clearInterval: clear,
  });
}

interface HeapSnapshot {
  readonly snapshot: { readonly meta: Record<'node_fields' | 'edge_fields', string[]> & { node_types: [string[]] } };
  readonly nodes: number[];
  readonly edges: number[];
  readonly strings: string[];
}

/** The type of an edge that is a named property. */
const PROPERTY_EDGE = 2;

/** A snapshot holds only what survives a garbage collection, and needs no help from the application. */
async function readHeap(devTools: CDPSession): Promise<Pick<Holdings, 'heapKb' | 'emitterListeners'>> {
  const chunks: string[] = [];
  const addChunk = ({ chunk }: { chunk: string }) => chunks.push(chunk);
  devTools.on('HeapProfiler.addHeapSnapshotChunk', addChunk);
  await devTools.send('HeapProfiler.takeHeapSnapshot');
  devTools.off('HeapProfiler.addHeapSnapshotChunk', addChunk);
  const { snapshot, nodes, edges, strings }: HeapSnapshot = JSON.parse(chunks.join(''));
  const { node_fields: nodeFields, edge_fields: edgeFields, node_types: nodeTypes } = snapshot.meta;

  let bytes = 0;
  const sizeField = nodeFields.indexOf('self_size');
  for (let node = 0; node < nodes.length; node += nodeFields.length) {
    if (!ENGINE_NODE_TYPES.includes(nodeTypes[0][nodes[node] ?? 0] ?? '')) bytes += nodes[node + sizeField] ?? 0;
  }

  // The subscriptions of `EventEmitter` alone have `isOnce`, which is followed by `isActive`.
  const mark = strings.indexOf('isOnce');
  const nameField = nodeFields.indexOf('name');
  const readValue = (edge: number) => strings[nodes[(edges[edge + 2] ?? 0) + nameField] ?? 0];
  let emitterListeners = 0;
  for (let edge = 0; edge < edges.length; edge += edgeFields.length) {
    const isSubscription = edges[edge] === PROPERTY_EDGE && edges[edge + 1] === mark;
    if (isSubscription && readValue(edge + edgeFields.length) === 'true') emitterListeners++;
  }
  return { heapKb: Math.round(bytes / 1000), emitterListeners };
}

/** The whole guide comes once in a start, and would count as growth. Its parts have more channels than a row asks for. */
export async function awaitWholeGuide({ control }: Operator, channelCount = 60): Promise<void> {
  const partCount = 3 * Math.ceil(channelCount / 48);
  const countParts = async () => {
    const requests = await control.fetchRequests({ service: 'catalogue', endpoint: 'getEPG' });
    const countChannels = (path: string) =>
      new URLSearchParams(path.split('?')[1]).get('stationIds')?.split(',').length;
    return requests.filter(({ method, path }) => method === 'GET' && (countChannels(path) ?? 0) > 6).length;
  };
  await expect.poll(countParts, { timeout: 60_000 }).toBeGreaterThanOrEqual(partCount);
}
