// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { advance, render } from '../../../testing/render';
import { ZorvanText } from './ZorvanText';

it('is ready again after a change of wording that leaves its size as it was', async () => {
  vi.useFakeTimers();
  const onReady = vi.fn();
  const draw = (time: string) => (
    <ZorvanText onReady={onReady}>
      {time}
      <ZorvanText>{time}</ZorvanText>
    </ZorvanText>
  );
  const { rerender } = render(draw('20:00'));
  rerender(draw('20:00'));
  await advance(50);
  expect(onReady).not.toHaveBeenCalled();
  rerender(draw('20:01'));
  await advance(50);
  expect(onReady.mock.calls.flat()).toEqual([false, true]);
});
