import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { textResponse } from '../../../platform/fake/ScriptedHttp';
import { failedPictures } from './FailedPictures';

let isServerDown = false;

/** Loads what isn't called broken. */
class FakeImage {
  onload?: () => void;
  onerror?: () => void;

  set src(url: string) {
    queueMicrotask(() => (isServerDown || url.includes('broken') ? this.onerror?.() : this.onload?.()));
  }
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('Image', FakeImage);
});

afterEach(() => void vi.unstubAllGlobals());

function fail(...names: string[]) {
  const returned: string[] = [];
  const exits = names.map((name) => failedPictures.await(name, () => returned.push(name)));
  return { returned, leave: () => exits.forEach((exit) => void exit()) };
}

it('brings all back once one is answered, and asks for one only while nothing is', async () => {
  const { http } = bindFakePlatform();
  http.on('', textResponse('', 503), textResponse('', 503), textResponse(''));
  isServerDown = true;
  const { returned } = fail('a', 'b', 'c');
  await vi.advanceTimersByTimeAsync(6_500);
  expect(http.requests).toHaveLength(2);
  expect(returned).toEqual([]);
  isServerDown = false;
  await vi.advanceTimersByTimeAsync(8_000);
  expect(returned).toHaveLength(3);
  await vi.advanceTimersByTimeAsync(3_600_000);
  expect(http.requests).toHaveLength(3);
});

it.each([
  { what: 'doesn’t exist', status: 404, requests: 1 },
  { what: 'is served and can’t be shown', name: 'broken', status: 200, requests: 1 },
  { what: 'is refused again and again', name: 'broken', status: 403, requests: 10 },
  { what: 'nobody shows any more', status: 503, requests: 0 },
])('gives up a picture that $what', async ({ name = 'a', status, requests }) => {
  const { http } = bindFakePlatform();
  http.on('', textResponse('', status));
  const { returned, leave } = fail(name);
  if (requests === 0) leave();
  await vi.advanceTimersByTimeAsync(3_600_000);
  expect(http.requests).toHaveLength(requests);
  expect(returned).toEqual([]);
});

it('asks once for each of those that don’t exist, and brings back the rest', async () => {
  const { http } = bindFakePlatform();
  http.on('', textResponse('', 404), textResponse('', 404), textResponse(''));
  const { returned } = fail('a', 'b', 'c', 'd');
  await vi.advanceTimersByTimeAsync(3_600_000);
  expect(http.requests).toHaveLength(3);
  expect(returned).toEqual(['c', 'd']);
});

it('brings back a picture whose server only knows how to send it', async () => {
  bindFakePlatform().http.on('', textResponse('', 405));
  const { returned } = fail('a');
  await vi.advanceTimersByTimeAsync(2_000);
  expect(returned).toEqual(['a']);
});
