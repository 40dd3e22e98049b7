// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest';
import { channelOf } from '../../../testing/catalogStage';
import { act, advance, renderHook } from '../../../testing/render';
import { bindServices } from '../../../testing/serviceStage';
import { nativeActionEmitter } from '../../../ui/kit/input/nativeActionEmitter';
import { KeyState } from '../../../ui/kit/input/nativeActions';
import { useRemoteControl } from './useRemoteControl';

const channels = [channelOf('last', { lcn: 999 })];

beforeEach(() => {
  vi.useFakeTimers();
  bindServices({ configuration: { oneChannelUIEnabled: false } });
});

function pressKey(digit: number): void {
  act(() => nativeActionEmitter.pushNativeAction(digit, KeyState.KeyDown));
  act(() => nativeActionEmitter.pushNativeAction(digit, KeyState.KeyUp));
}

function typeDigits(...digits: number[]) {
  const onSubmit = vi.fn<(number: number) => void>();
  const { result } = renderHook(() => useRemoteControl(channels, onSubmit));
  for (const digit of digits) pressKey(digit);
  return { result, onSubmit };
}

it.each([
  { digits: [0, 0, 7], shown: '007', submitted: 7 },
  { digits: [1, 2, 3, 4], shown: '4', submitted: 4 },
])(
  'the keys $digits show $shown, and after a pause lead to channel $submitted',
  async ({ digits, shown, submitted }) => {
    const { result, onSubmit } = typeDigits(...digits);
    expect(result.current.digits).toBe(shown);
    await advance(2900);
    expect(onSubmit).not.toHaveBeenCalled();
    await advance(100);
    expect(onSubmit.mock.calls).toEqual([[submitted]]);
    expect(result.current.digits).toBe('');
  },
);

it('a number that is taken back leads nowhere, and the next one counts', async () => {
  const { result, onSubmit } = typeDigits(1, 2);
  act(() => result.current.cancel());
  await advance(5000);
  pressKey(3);
  act(() => result.current.submit());
  await advance(5000);
  expect(onSubmit.mock.calls).toEqual([[3]]);
});

it('the last digit of a PIN, which is let go when the dialog has closed, is none of a channel', () => {
  const { result } = typeDigits();
  act(() => nativeActionEmitter.pushNativeAction(4, KeyState.KeyUp));
  expect(result.current.digits).toBe('');
});
