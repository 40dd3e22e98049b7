// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { fireEvent, render, screen } from '../../../../testing/render';
import type { AnimatedNode } from '../../../foundation/animation/AnimatedValue';
import { Direction } from '../../input/nativeActions';
import { SwipeTrack } from './SwipeTrack';

it('follows one pointer, and only while that is down', () => {
  HTMLElement.prototype.setPointerCapture = () => {};
  let position: AnimatedNode | undefined;
  render(
    <SwipeTrack swipeOrigin={Direction.Up} flyAwayDistance={100} closeGestureThreshold={50}>
      {({ panResponder, positionDelta }) => {
        position = positionDelta;
        return <div data-testid="handle" {...panResponder.panHandlers} />;
      }}
    </SwipeTrack>,
  );
  const handle = screen.getByTestId('handle');
  const send = (type: string, clientY: number, { isPrimary = true, buttons = 1 } = {}) =>
    fireEvent(handle, Object.assign(new MouseEvent(type, { bubbles: true, clientY, buttons }), { isPrimary }));

  send('pointerdown', 10);
  // Its button was released outside the handle.
  send('pointermove', 50, { buttons: 0 });
  expect(position?.getValue()).toBe(0);

  send('pointermove', 30);
  send('pointerdown', 12, { isPrimary: false });
  send('pointermove', 60, { isPrimary: false });
  expect(position?.getValue()).toBe(20);
});
