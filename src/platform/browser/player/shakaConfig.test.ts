import type shaka from 'shaka-player';
import { expect, it, onTestFinished, vi } from 'vitest';
import { noteServerDate } from '../../../core/serverClock';
import { HOUR_MS, SECOND_MS } from '../../../core/time';
import { START_CONFIG } from './shakaConfig';

const NOON_MS = Date.UTC(2026, 5, 10, 12);

it('tells a manifest the time of the servers after its own clocks, on a device that is ahead, also after a sleep', () => {
  vi.useFakeTimers({ now: NOON_MS + 40 * SECOND_MS });
  onTestFinished(() => void vi.useRealTimers());
  noteServerDate(new Date(NOON_MS).toUTCString());
  const readTime = (...children: string[]) => {
    const node = (tagName: string): shaka.extern.xml.Node => ({ tagName, attributes: {}, children: [], parent: null });
    const manifest = { ...node('MPD'), children: children.map(node) };
    START_CONFIG.manifest.dash.manifestPreprocessorTXml(manifest);
    return manifest.children.map(({ attributes }) => attributes.value && Date.parse(attributes.value));
  };
  expect(readTime('Period')).toEqual([undefined, NOON_MS]);
  expect(readTime('Period', 'UTCTiming')).toEqual([undefined, undefined, NOON_MS]);
  // The ticks stand still meanwhile.
  vi.setSystemTime(Date.now() + 8 * HOUR_MS);
  expect(readTime('Period')).toEqual([undefined, NOON_MS + 8 * HOUR_MS]);
  vi.setSystemTime(NOON_MS - 40 * SECOND_MS);
  expect(readTime('Period'), 'where a server is ahead').toEqual([undefined, NOON_MS - 40 * SECOND_MS]);
  vi.setSystemTime(NOON_MS + SECOND_MS);
  expect(readTime('Period'), 'where the device is right').toEqual([undefined, Date.now()]);
});
