import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Cta, CtaRange } from '../../../model/media/Cta';
import { TitleObject } from '../../../model/media/TitleObject';
import { pass, playable, setUpOnDemand } from '../../../testing/onDemandStage';
import { CtaPromotion } from './CtaPromotion';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const film = playable(new TitleObject('film'));
film.ctaRanges = [new CtaRange(new Cta('first'), 10, 30), new CtaRange(new Cta('second'), 20, 40)];
const promoted = playable(new TitleObject('promoted'));
const another = playable(new TitleObject('another'));

async function setUp() {
  const stage = setUpOnDemand();
  const promotion = new CtaPromotion(stage.player);
  promotion.start();
  promotion.follow(film);
  await stage.start(film);
  const seek = async (position: number) => {
    await stage.player.changeParameters({ position });
    await pass(1100);
  };
  return { ...stage, promotion, seek, shown: () => promotion.getState().range?.cta.id };
}

it('shows a tile within its window, and the one that is there stays over the start of the next', async () => {
  const { seek, shown } = await setUp();
  const tiles: unknown[] = [];
  for (const position of [5, 12, 25, 35, 41]) {
    await seek(position);
    tiles.push(shown());
  }
  expect(tiles).toEqual([undefined, 'first', 'first', 'first', undefined]);
});

it('brings a closed tile back only to a viewer who goes back, and meanwhile the next one', async () => {
  const { promotion, seek, shown } = await setUp();
  await seek(25);
  promotion.dismiss();
  await pass(2000);
  expect(shown()).toBeUndefined();
  await seek(31);
  expect(shown()).toBe('second');
  await seek(15);
  expect(shown()).toBe('first');
});

it('leaves room for the offer of the next episode, and does not come back after it', async () => {
  const { promotion, seek, shown } = await setUp();
  await seek(12);
  promotion.suppress(true);
  expect(shown()).toBeUndefined();
  promotion.suppress(false);
  await pass(2000);
  expect(shown()).toBeUndefined();
});

it('keeps the title while the promoted one plays, and gives it back once', async () => {
  const { promotion, seek, shown, start } = await setUp();
  await seek(12);
  promotion.interruptFor(promoted);
  promotion.follow(promoted);
  await start(promoted);
  await pass(1000);
  expect(promotion.getState()).toMatchObject({ isPromotedPlaying: true, interruptedMedia: film });
  expect(promotion.takeInterruptedMedia()).toBe(film);
  expect(promotion.takeInterruptedMedia()).toBeUndefined();
  promotion.follow(film);
  await start(film);
  await seek(31);
  expect(shown()).toBe('second');
});

it('does not take the next thing for the promoted title when that was refused', async () => {
  const { promotion, seek, start } = await setUp();
  await seek(12);
  promotion.interruptFor(promoted);
  expect(promotion.getState().isPromotedPlaying).toBe(false);
  promotion.follow(another);
  await start(another);
  expect(promotion.getState()).toMatchObject({ isPromotedPlaying: false, interruptedMedia: undefined });
});
