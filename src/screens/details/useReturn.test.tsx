// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { zorvanAppState } from '../../platform/zorvanAppState';
import { act, renderHook } from '../../testing/render';
import { useReturn } from './useReturn';

it('tells of a viewer who comes back to the application, where another device may have gone on', async () => {
  const { lifecycle } = bindFakePlatform();
  zorvanAppState.initialize({ beforeAppActive: async () => {} });
  const onReturn = vi.fn();
  renderHook(() => useReturn(onReturn));
  await act(async () => lifecycle.setState('background'));
  expect(onReturn).not.toHaveBeenCalled();
  await act(async () => lifecycle.setState('active'));
  await vi.waitFor(() => expect(onReturn).toHaveBeenCalledOnce());
});
