import { expect, it } from 'vitest';
import { MINUTE_MS } from '../../../core/time';
import { RecordingCache } from './RecordingCache';
import type { RecordingList } from './recordingMapper';

/** A portal whose lists hold their version, and what has been asked of it. */
function openPortal() {
  const portal = { version: 1, isDown: false, asked: [] as string[], nowMs: 0, changesAtMs: Infinity };
  const answer = (what: string) => async () => {
    portal.asked.push(what);
    const { version } = portal;
    await Promise.resolve();
    if (portal.isDown) throw new Error('The portal is down');
    return { version };
  };
  const read = ({ recordings }: { recordings: object }) =>
    ({ ...recordings, changesAtMs: portal.changesAtMs }) as unknown as RecordingList;
  const cache = new RecordingCache(
    { fetchVersion: answer('version'), fetchSeries: answer('series'), fetchRecordings: answer('recordings'), read },
    () => portal.nowMs,
  );
  const readVersion = async (options?: { maxAgeMs: number }) =>
    Number(((await cache.getList(options)) as unknown as { version: string }).version);
  const takeAsked = () => portal.asked.splice(0).sort();
  return { portal, cache, readVersion, takeAsked };
}

const ALL = ['recordings', 'series', 'version'];

it('reads both lists once for everybody who asks, and later only if there is another version', async () => {
  const { portal, readVersion, takeAsked } = openPortal();
  expect(await Promise.all([readVersion(), readVersion(), readVersion()])).toEqual([1, 1, 1]);
  expect(takeAsked()).toEqual(ALL);
  portal.nowMs = 5 * MINUTE_MS - 1;
  await readVersion();
  expect(takeAsked()).toEqual([]);
  portal.nowMs += 1;
  await readVersion();
  await readVersion({ maxAgeMs: 0 });
  expect(takeAsked()).toEqual(['version', 'version']);
  portal.version = 2;
  expect(await readVersion({ maxAgeMs: 0 })).toBe(2);
  expect(takeAsked()).toEqual(ALL);
});

it('answers nothing that is older than a change, even one that comes while it asks', async () => {
  const { portal, cache, readVersion } = openPortal();
  await readVersion();
  cache.invalidate();
  const asked = readVersion();
  portal.version = 2;
  cache.invalidate();
  expect(await asked).toBe(2);
});

it('keeps the lists that it has through an outage, and reads them anew when a recording begins', async () => {
  const { portal, readVersion, takeAsked } = openPortal();
  portal.changesAtMs = 10 * MINUTE_MS;
  await readVersion();
  portal.nowMs = 6 * MINUTE_MS;
  portal.isDown = true;
  await expect(readVersion()).rejects.toThrow();
  portal.isDown = false;
  takeAsked();
  expect(await readVersion()).toBe(1);
  expect(takeAsked()).toEqual(['version']);
});
