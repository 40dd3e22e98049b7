// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { fireEvent, render, screen } from '../../../testing/render';
import { Direction } from '../input/nativeActions';
import { NavArrow } from './NavArrow';

vi.mock('../input/mouse', async (original) => ({ ...(await original()), useIsMouseEnabled: () => true }));

it('forgets the pointer that was over it when it was taken away at the end of its list', () => {
  const arrow = (disabled: boolean) => (
    <NavArrow direction={Direction.Right} opacity={0.5} hoverOpacity={1} disabled={disabled} />
  );
  const getArea = () => screen.getByTestId('button_arrow_right');
  const readOpacity = () => (getArea().previousElementSibling as HTMLElement).style.opacity;
  const { rerender } = render(arrow(false));
  fireEvent.mouseEnter(getArea());
  expect(readOpacity()).toBe('1');
  rerender(arrow(true));
  rerender(arrow(false));
  expect(readOpacity()).toBe('0.5');
});
