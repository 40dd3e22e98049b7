// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { advance, fireEvent, render } from '../../../testing/render';
import { PointerWatch } from './PointerWatch';

test('the pointer calls the bar at the top of the screen, and may leave it for a moment', async () => {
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
});
