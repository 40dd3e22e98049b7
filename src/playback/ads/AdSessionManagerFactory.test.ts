/*
 * Checks which addresses get an ad session and how long its id is reused, against a fake clock and
 * a middleware with two server patterns and a one-minute timeout. The id cache lives as long as
 * the imported module and so outlasts a single test, which is why ids are compared with each other
 * and not with fixed values.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ContentType } from '../../model/media/mediaTypes';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import type { PlaybackParametersProvider } from '../playbackRecords';
import { AdSessionManagerFactory } from './AdSessionManagerFactory';

beforeEach(() => {
  vi.useFakeTimers();
  bindFakePlatform();
  // "(" does not compile as a regular expression, so the working pattern after it shows that the
  // search goes on.
  bindFakeMiddleware({
    configuration: { playbackAdServerURLs: ['(', 'ads\\d'], sessionIdTimeoutInMilliSeconds: 60_000 },
  });
});
afterEach(() => void vi.useRealTimers());

const open = ({ url = 'ads1', isForced = false, type = ContentType.VOD, id = 'film' } = {}) =>
  AdSessionManagerFactory.createAdSession(url, isForced, {} as PlaybackParametersProvider, type, { id });

it('gives a session to an ad server or on demand, and gets over a pattern that is none', () => {
  expect(open({ url: 'plain' })).toBeUndefined();
  const forced = open({ url: 'plain?region=1', isForced: true });
  expect(forced?.url).toBe(`plain?region=1&sessionId=${forced?.id}`);
  expect(open({ url: 'https://ads2/film' })?.isReportingRequired()).toBe(true);
  expect(open({ type: ContentType.LIVE })?.isReportingRequired()).toBe(false);
});

it('keeps the id of a media and type for a minute after the playback has ended', () => {
  const first = open();
  expect(new Set([first?.id, open({ id: 'other' })?.id, open({ type: ContentType.TSTV })?.id]).size).toBe(3);
  vi.advanceTimersByTime(3_600_000);
  first?.terminate();
  // An age of exactly 60,000 ms is still in time. The open() that follows is a use and restarts
  // the minute, so a further 61,000 ms are needed to lose the id.
  vi.advanceTimersByTime(60_000);
  expect(open()?.id).toBe(first?.id);
  vi.advanceTimersByTime(61_000);
  expect(open()?.id).not.toBe(first?.id);
});
