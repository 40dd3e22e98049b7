// @vitest-environment jsdom
import { expect, it, onTestFinished, vi } from 'vitest';
import { MWErrorType } from '../../../core/errorTypes';
import { MINUTE_MS } from '../../../core/time';
import { loadShaka } from './loadShaka';

const findScripts = () => document.querySelectorAll('script');

it.each([
  ['is slow', MWErrorType.NetworkRequestFailed, () => vi.advanceTimersByTime(MINUTE_MS)],
  ['is gone', MWErrorType.InitializationFailed, () => findScripts()[0]?.dispatchEvent(new Event('error'))],
])('tells whether a library %s, and leaves one script for all tries in the page', async (_, type, fail) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  for (let attempt = 0; attempt < 2; attempt++) {
    const loading = loadShaka();
    fail();
    await expect(loading).rejects.toMatchObject({ type });
  }
  expect(findScripts()).toHaveLength(1);
});
