// @vitest-environment jsdom
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { advance, render, screen } from '../../../testing/render';
import { RtlContext } from '../hooks/useRtl';
import { AnimatedValue } from './AnimatedValue';
import { Easing } from './Easing';
import { awaitInteractions } from './interactions';
import { interpolate } from './interpolate';
import { ZorvanAnimated } from './ZorvanAnimated';

const linear = { duration: 100, easing: Easing.linear };

beforeEach(() => void vi.useFakeTimers());

it.each([
  [-1, 0],
  [0.5, 5],
  [1, 10],
  [2, 5],
  [9, 0],
])('interpolates %d to %d', (value, expected) => {
  const inputRange = [0, 1, 3];
  expect(interpolate(value, { inputRange, outputRange: [0, 10, 0] })).toBe(expected);
});

it('turns round where it is, tells who was interrupted, and holds heavy work back', async () => {
  const value = new AnimatedValue(0);
  const animateTo = (target: number) =>
    new Promise<boolean>((onEnd) => void value.start({ target, config: linear, onEnd }));
  const first = animateTo(100);
  await advance(40);
  const second = animateTo(0);
  const atRest = awaitInteractions().then(() => value.getValue());
  await advance(50);
  expect(value.getValue()).toBe(20);
  await advance(50);
  expect(await Promise.all([first, second, atRest])).toEqual([false, true, 0]);
});

describe('ZorvanAnimated.View', () => {
  it('hands a move to the browser once, mirrored, and leaves it alone when it renders again', () => {
    const value = new AnimatedValue(0);
    const view = () => (
      <RtlContext value>
        <ZorvanAnimated.View
          testID="view"
          style={[{ width: 7 }, { transform: [{ translateX: value }, { scale: 2 }] }]}
        />
      </RtlContext>
    );
    const { rerender } = render(view());
    const cancel = vi.fn();
    const animate = vi.fn((_keyframes: unknown[], _durationMs: number) => ({ cancel }));
    const { style } = Object.assign(screen.getByTestId('view'), { animate });

    value.start({ target: 60, config: linear });
    rerender(view());
    expect([style.width, style.transform]).toEqual(['7px', 'translateX(-60px) scale(2)']);
    expect(animate).toHaveBeenCalledExactlyOnceWith(
      expect.arrayContaining([{ transform: 'translateX(0px) scale(2)' }, { transform: 'translateX(-30px) scale(2)' }]),
      100,
    );

    value.setValue(5);
    expect(cancel).toHaveBeenCalledOnce();
    expect(style.transform).toBe('translateX(-5px) scale(2)');
  });

  it('gives a property back when it is animated no longer', () => {
    const opacity = new AnimatedValue(0.25);
    const { rerender } = render(<ZorvanAnimated.View testID="view" />);
    const shown = [
      { opacity },
      [{ opacity }, { opacity: 0.5 }],
      { opacity },
      [{ opacity }, { opacity: 0.25 }],
      { opacity },
      {},
    ].map((style) => {
      rerender(<ZorvanAnimated.View testID="view" style={style} />);
      return screen.getByTestId('view').style.opacity;
    });
    expect(shown).toEqual(['0.25', '0.5', '0.25', '0.25', '0.25', '']);
  });
});
