// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { Cta, CtaRange } from '../../../model/media/Cta';
import { TitleObject } from '../../../model/media/TitleObject';
import { playable, setUpOnDemand } from '../../../testing/onDemandStage';
import { act, advance, renderHook } from '../../../testing/render';
import { useCtaOverlay } from './useCtaOverlay';

it('takes the OK key once the viewer has had time to see the tile, and again after the controls', async () => {
  vi.useFakeTimers();
  const { player, start } = setUpOnDemand();
  const media = playable(new TitleObject('film'));
  media.ctaRanges = [new CtaRange(new Cta('promoted'), 10, 60)];
  const others = { media, contentLocation: '', bingeActive: false, startPlayback: vi.fn(), showPlayerOverlay() {} };
  const { result, rerender } = renderHook((focusable) => useCtaOverlay({ ...others, focusable }), {
    initialProps: true,
  });
  await act(() => start(media, { position: 5 }));
  const taken: boolean[] = [];
  const look = async (ms: number) => {
    await advance(ms);
    taken.push(result.current.ctaOverlayVisible);
  };

  await act(() => player.changeParameters({ position: 12 }));
  await look(500);
  expect(result.current.renderCtaOverlay()).toBeTruthy();
  await look(1500);
  rerender(false);
  await look(5000);
  rerender(true);
  await look(500);
  await look(1000);
  expect(taken).toEqual([false, true, false, false, true]);
});
