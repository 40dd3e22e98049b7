// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { channelOf } from '../../testing/catalogStage';
import { act, renderHook } from '../../testing/render';
import { bindServices } from '../../testing/serviceStage';
import { nativeActionEmitter } from '../../ui/kit/input/nativeActionEmitter';
import { KeyState } from '../../ui/kit/input/nativeActions';
import type { Television } from './Television';
import { useChannelKeys } from './useChannelKeys';

it.each([
  { typed: '9', chosen: 9, why: 'is a favourite' },
  { typed: '12', chosen: 12, why: 'is none' },
  { typed: '13', chosen: 9, why: 'only leads elsewhere' },
])('among favourites a viewer who types $typed, which $why, gets channel $chosen', async ({ typed, chosen }) => {
  const lineup = [1, 4, 9, 12, 13].map((lcn) => channelOf(`${lcn}`, { lcn, isVirtual: lcn === 13 }));
  bindServices({ configuration: { oneChannelUIEnabled: false }, catalog: { getAllChannels: async () => lineup } });
  const updateCurrentChannel = vi.fn<Television['updateCurrentChannel']>();
  const television = { channels: lineup.slice(0, 3), anticipate: vi.fn(), endZap: vi.fn(), updateCurrentChannel };
  const { result } = renderHook(() => useChannelKeys(television as Partial<Television> as Television, false));
  for (const digit of typed) {
    await act(async () => nativeActionEmitter.pushNativeAction(Number(digit), KeyState.KeyDown));
  }
  act(() => result.current.submit());
  expect(updateCurrentChannel.mock.lastCall?.[0].lcn).toBe(chosen);
});
