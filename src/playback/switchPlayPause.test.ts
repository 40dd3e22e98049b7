import { expect, it, vi } from 'vitest';
import { switchPlayPause } from './switchPlayPause';

it.each([
  { playRate: 1, isRewinding: false, next: 0 },
  { playRate: 1, isRewinding: true, next: 1 },
  { playRate: 0, isRewinding: false, next: 1 },
  { playRate: undefined, isRewinding: false, next: 1 },
])('at rate $playRate, rewinding $isRewinding, asks for rate $next', ({ playRate, isRewinding, next }) => {
  const changeParameters = vi.fn(async () => {});
  switchPlayPause('Test', { getParameters: () => ({ playRate }), isRewinding: () => isRewinding, changeParameters });
  expect(changeParameters).toHaveBeenCalledExactlyOnceWith({ playRate: next });
});
