// @vitest-environment jsdom
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { act, advance, renderHook } from '../../../testing/render';
import { formatColorStops } from './gradientColors';
import type { Mipmap } from './mipmaps';
import { createMipmaps, RegressionCurve } from './mipmaps';
import { useMipmapsTabs } from './useMipmapsTabs';

// A fake clock lets a test pass five seconds of fading without waiting for them.
beforeEach(() => void vi.useFakeTimers());

describe('mipmaps', () => {
  // The curve divides by 1, 4 and 16, so three sizes are 120x67 (1080 / 16 = 67.5, rounded down),
  // 480x270 and 1920x1080, while a count of 1 gives the full size alone. Each call makes new
  // objects, equal to the former ones by address and size but not by identity.
  const sizesOf = (name: string, count = 3): Mipmap[] =>
    createMipmaps({ width: 1920, height: 1080 }, count, RegressionCurve.mediumExponential).map(({ size }) => ({
      size,
      source: { uri: `${name}${size.width}x${size.height}` },
    }));

  function start(initialProps: Mipmap[]) {
    const { result, rerender } = renderHook((mipmaps) => useMipmapsTabs({ mipmaps, visible: mipmaps.length > 0 }), {
      initialProps,
    });
    const getTabs = () => result.current.mipmapsTabs;
    return {
      rerender,
      getTabs,
      isPending: () => result.current.hasPendingMipmaps(),
      getLayers: () => getTabs().map(({ mipmap }) => mipmap?.source?.uri),
      getOpacities: () => getTabs().map(({ tabOpacity }) => tabOpacity.getValue()),
      // Reports the picture of one layer as loaded, then leaves time for its fade, after which the
      // next size is put into the other layer.
      async load(index: number) {
        act(() => getTabs()[index]?.onMipmapLoadEnd());
        await advance(5000);
      },
    };
  }

  it('load into the layers by turns, undisturbed by an equal list, and leave only the largest', async () => {
    const { getLayers, load, rerender, isPending } = start(sizesOf('a'));
    // Layer 0 counts as active from the start, so the first of several sizes goes into layer 1.
    expect(getLayers()).toEqual([undefined, 'a120x67']);
    await load(1);
    // The new array runs the effect again, but its largest size is already awaited, so the loading
    // goes on where it was.
    rerender(sizesOf('a'));
    expect(getLayers()).toEqual(['a480x270', 'a120x67']);
    await load(0);
    expect(isPending()).toBe(true);
    // With nothing left to load after this fade, the layer that is not active is emptied.
    await load(1);
    expect(getLayers()).toEqual([undefined, 'a1920x1080']);
    expect(isPending()).toBe(false);
  });

  it('keep the shown picture while the next loads, and for good if the viewer returns to it', async () => {
    const { getLayers, getTabs, load, rerender, isPending } = start(sizesOf('a', 1));
    await load(0);
    rerender(sizesOf('b'));
    expect(getLayers()).toEqual(['a1920x1080', 'b120x67']);
    // Keeps the callback of a load that is about to be given up. The return to the first picture
    // raises the step, so the late call no longer matches it and shows nothing.
    const overtaken = getTabs()[1];
    rerender(sizesOf('a', 1));
    act(() => overtaken?.onMipmapLoadEnd());
    await advance(5000);
    expect(getLayers()).toEqual(['a1920x1080', undefined]);
    expect(isPending()).toBe(false);
  });

  it('do not bring a hidden picture back while another one loads', async () => {
    const { getOpacities, load, rerender } = start(sizesOf('a', 1));
    await load(0);
    // The empty list hides the layers. The second list makes them visible again, but the active
    // layer still holds the old picture and stays at 0 until the first list returns.
    for (const [mipmaps, opacities] of [
      [[], [0, 0]],
      [sizesOf('b'), [0, 0]],
      [sizesOf('a', 1), [1, 0]],
    ] satisfies [Mipmap[], number[]][]) {
      rerender(mipmaps);
      await advance(5000);
      expect(getOpacities()).toEqual(opacities);
    }
  });
});

// The opacity multiplies the colour's own alpha, 0.5 * 0.5 = 0.25. One stop without a location
// drops the percentages of the other too.
it.each([
  [0.8, 'rgba(255, 0, 0, 0.25) 20%, #000 80%'],
  [undefined, 'rgba(255, 0, 0, 0.25), #000'],
])('places the stops of a gradient only if all have a location: %s', (location, text) => {
  const first = { color: 'rgba(255, 0, 0, 0.5)', opacity: 0.5, location: 0.2 };
  expect(formatColorStops([first, { color: '#000', location }])).toBe(text);
});
