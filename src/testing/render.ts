import { act, cleanup, configure } from '@testing-library/react';
import { afterEach, vi } from 'vitest';

// A test that imports this file begins with the line "// @vitest-environment" followed by "jsdom". That document lays
// nothing out: what depends on sizes belongs in a journey.
export { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

configure(({ asyncWrapper }) => ({
  // Code that is loaded at its first use is translated first, beside all other tests.
  asyncUtilTimeout: 10_000,
  // What has just been drawn follows the services only once its effects have run, on a busy machine some time later.
  async asyncWrapper(wait) {
    const found = await asyncWrapper(wait);
    await act(async () => {});
    return found;
  },
}));

afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

/** Moves the fake clock (`vi.useFakeTimers`), and renders what its timers and promises have changed. */
export async function advance(ms = 0): Promise<void> {
  await act(() => vi.advanceTimersByTimeAsync(ms));
}
