import { beforeEach, expect, it, vi } from 'vitest';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { textResponse } from '../../../platform/fake/ScriptedHttp';
import { failedPictures } from './FailedPictures';

beforeEach(() => void vi.useFakeTimers());

function fail(...names: string[]) {
  const returned: string[] = [];
  const exits = names.map((name) => failedPictures.await(name, () => returned.push(name)));
  return { returned, leave: () => exits.forEach((exit) => void exit()) };
}

it('brings all back once one is answered, and asks for one only while nothing is', async () => {
  const { http } = bindFakePlatform();
  http.on('', textResponse('', 503), textResponse('', 503), textResponse(''));
  const { returned } = fail('a', 'b', 'c');
  await vi.advanceTimersByTimeAsync(6_500);
  expect(http.requests).toHaveLength(2);
  expect(returned).toEqual([]);
  await vi.advanceTimersByTimeAsync(8_000);
  expect(returned).toHaveLength(3);
  await vi.advanceTimersByTimeAsync(3_600_000);
  expect(http.requests).toHaveLength(3);
});

it.each([
  { what: 'doesn’t exist', status: 404, requests: 1 },
  { what: 'is refused again and again', status: 403, requests: 10 },
  { what: 'nobody shows any more', status: 503, requests: 0 },
])('gives up a picture that $what', async ({ status, requests }) => {
  const { http } = bindFakePlatform();
  http.on('', textResponse('', status));
  const { returned, leave } = fail('a');
  if (requests === 0) leave();
  await vi.advanceTimersByTimeAsync(3_600_000);
  expect(http.requests).toHaveLength(requests);
  expect(returned).toEqual([]);
});
