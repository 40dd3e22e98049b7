// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { advance, fireEvent, render } from '../../../testing/render';
import { PointerWatch } from './PointerWatch';

test('the pointer calls the bar at the top of the screen until it has left it for a moment, or has pressed and rests', async () => {
  vi.useFakeTimers();
  let isCalled: boolean | undefined;
  const onCall = (next: boolean) => {
    isCalled = next;
  };
  render(<PointerWatch bar={{ current: document.body }} onCall={onCall} />);
  const pointAt = async (clientY: number, restMs: number) => {
    fireEvent.mouseMove(window, { clientY });
    await advance(restMs);
    return isCalled;
  };
  expect(await pointAt(300, 2000)).toBe(false);
  expect(await pointAt(5, 0)).toBe(true);
  expect(await pointAt(300, 1400)).toBe(true);
  expect(await pointAt(5, 2000)).toBe(true);
  expect(await pointAt(300, 1600)).toBe(false);

  expect(await pointAt(5, 0)).toBe(true);
  fireEvent.mouseUp(window);
  // Browsers report this when another screen comes under a resting pointer.
  const noMove = new MouseEvent('mousemove', { clientY: 5 });
  fireEvent(window, Object.assign(noMove, { movementX: 0, movementY: 0 }));
  await advance(1600);
  expect(isCalled).toBe(false);
  expect(await pointAt(5, 0)).toBe(true);
});

test('the pointer calls the bar also while the viewer is in a text field', () => {
  const onCall = vi.fn();
  render(
    <>
      <input ref={(field) => field?.focus()} />
      <PointerWatch bar={{ current: document.body }} onCall={onCall} />
    </>,
  );
  fireEvent.mouseMove(window, { clientY: 5 });
  expect(onCall).toHaveBeenLastCalledWith(true);
});
