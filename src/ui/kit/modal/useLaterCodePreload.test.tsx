// @vitest-environment jsdom
import { renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { codeOfFirstScreen, laterCode } from '../../../core/loadCode';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { useLaterCodePreload } from './useLaterCodePreload';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('fetches what tells of a lost network with the first screen, and all else in a pause that has one', async () => {
  const { network, lifecycle } = bindFakePlatform();
  vi.spyOn(lifecycle, 'awaitServer').mockRejectedValue(new Error('Out of reach'));
  const onLine = vi.spyOn(navigator, 'onLine', 'get');
  const setOnline = (isConnected: boolean) => {
    onLine.mockReturnValue(isConnected);
    network.setState({ isConnected });
  };
  const fetched: string[] = [];
  codeOfFirstScreen(async () => fetched.push('notice'));
  laterCode(async () => fetched.push('service'));

  const { rerender } = renderHook(useLaterCodePreload, { initialProps: false });
  await vi.advanceTimersByTimeAsync(5000);
  expect(fetched).toEqual([]);

  rerender(true);
  expect(fetched).toEqual(['notice']);
  setOnline(false);
  await vi.advanceTimersByTimeAsync(5000);
  expect(fetched).not.toContain('service');
  setOnline(true);
  await vi.advanceTimersByTimeAsync(5000);
  expect(fetched).toContain('service');
});
