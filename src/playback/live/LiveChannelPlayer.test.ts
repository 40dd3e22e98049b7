import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { modelContext } from '../../model/ModelContext';
import { EventObject } from '../../model/media/EventObject';
import { unlockedMedia } from '../../model/parental/UnlockedMedia';
import { GUIDE_DELAY_MS, setUpPlayback } from '../../testing/playbackStage';
import { PlayerViews } from '../PlayerViews';
import { PlayerEvent } from '../playerEvents';

const NOW_S = 1_800_000_000;
const CHILD = { isPCEnabled: true, pcRatings: { Board: 'PG' } };

const HIDDEN = [true, true];
const SHOWN = [false, false];

function programme(value: string, fromS: number, toS: number): EventObject {
  const event = new EventObject(value, '', undefined, new Date((NOW_S + fromS) * 1000), new Date((NOW_S + toS) * 1000));
  event.pcRatings = [{ authority: 'Board', value, minimumAge: -1, advisories: [] }];
  return event;
}

async function tune(facts: Parameters<typeof setUpPlayback>[0], isAdult = false) {
  const { player, native, channels } = setUpPlayback(facts);
  channels[0].isAdult = isAdult;
  void player.start(PlayerViews.Zapper, channels[0]);
  await vi.advanceTimersByTimeAsync(GUIDE_DELAY_MS - 1);
  return {
    player,
    channel: channels[0],
    records: native.records,
    output: () => [native.isHidden, native.isMuted],
    reach: (offsetS: number) =>
      native.report('positionChanged', { beginPosition: 0, endPosition: 0, position: NOW_S + offsetS }),
  };
}

const lookUp = () => vi.advanceTimersByTimeAsync(GUIDE_DELAY_MS);

beforeEach(() => void vi.useFakeTimers({ now: NOW_S * 1000 }));
afterEach(() => void vi.useRealTimers());

it.each([
  ['an allowed programme', { profile: CHILD, guide: [programme('G', -60, 60)] }, false, HIDDEN, SHOWN],
  ['a programme above the limit', { profile: CHILD, guide: [programme('R', -60, 60)] }, false, HIDDEN, HIDDEN],
  ['a gap in the guide', { profile: CHILD }, false, HIDDEN, HIDDEN],
  ['a gap in the guide without parental control', {}, false, SHOWN, SHOWN],
  ['a protected adult channel', { profile: { protectAdultContent: true } }, true, HIDDEN, HIDDEN],
])('decides on picture and sound for %s', async (_, facts, isAdult, before, after) => {
  const { output } = await tune(facts, isAdult);
  expect(output()).toEqual(before);
  await lookUp();
  expect(output()).toEqual(after);
});

it.each([
  ['under parental control', CHILD, false],
  ['with locks on what is for adults', { protectAdultContent: true }, false],
  ['where nothing is ever locked', {}, true],
])('%s the first picture may be seen as soon as it is decoded', async (_, profile, expected) => {
  const { records } = await tune({ profile, guide: [programme('G', -60, 60)] });
  const { showsAtOnce = false } = records.find(({ url }) => url === 'a') ?? {};
  expect(showsAtOnce).toBe(expected);
});

it.each([
  ['an allowed one', [programme('PG', 60, 120)], SHOWN],
  ['a blocked one', [programme('R', 60, 120)], HIDDEN],
  ['an unknown one', [], HIDDEN],
])('hides the end of a programme until it knows that %s follows', async (_, following, expected) => {
  const { output, reach } = await tune({ profile: CHILD, guide: [programme('G', -60, 60), ...following] });
  await lookUp();
  reach(61);
  await vi.advanceTimersByTimeAsync(0);
  expect(output()).toEqual(HIDDEN);
  await lookUp();
  expect(output()).toEqual(expected);
});

it.each([
  ['an allowed one', 'PG', SHOWN],
  ['a blocked one', 'R', HIDDEN],
])('knows before the end of a programme that %s follows, and hides no picture to ask', async (_, next, expected) => {
  const guide = [programme('G', -60, 60), programme(next, 60, 120)];
  const { output, records, reach } = await tune({ profile: CHILD, guide });
  await lookUp();
  reach(1);
  await lookUp();
  records.length = 0;
  reach(61);
  await lookUp();
  expect([output(), records.some(({ hideVideo }) => hideVideo)]).toEqual([expected, expected === HIDDEN]);
});

it('keeps adult programmes hidden from one to the next, where they alone are protected', async () => {
  const guide = [programme('R', -60, 60), programme('X', 60, 120)];
  for (const event of guide) event.isAdult = true;
  const { output, reach } = await tune({ profile: { protectAdultContent: true }, guide });
  await lookUp();
  reach(61);
  await vi.advanceTimersByTimeAsync(0);
  expect(output()).toEqual(HIDDEN);
});

it('judges by the position of a stream that is still in the blocked programme before the present one', async () => {
  const { output, reach } = await tune({ profile: CHILD, guide: [programme('R', -60, -2), programme('G', -2, 60)] });
  reach(-6);
  for (let lookups = 0; lookups < 2; lookups++) {
    await lookUp();
    expect(output()).toEqual(HIDDEN);
  }
  reach(-1);
  await lookUp();
  expect(output()).toEqual(SHOWN);
});

it('shows the programme again when the stream returns to it from a gap in the guide', async () => {
  const { output, reach } = await tune({ profile: CHILD, guide: [programme('G', -60, 60)] });
  await lookUp();
  reach(61);
  await vi.advanceTimersByTimeAsync(6000);
  expect(output()).toEqual(HIDDEN);
  reach(50);
  await lookUp();
  expect(output()).toEqual(SHOWN);
});

it('is not misled by a clock that the viewer has set back into an allowed programme', async () => {
  const { output, reach } = await tune({ profile: CHILD, guide: [programme('G', -60, 60), programme('R', 60, 7200)] });
  await lookUp();
  // Before its first picture a stream says what time it is there.
  reach(3600);
  await vi.advanceTimersByTimeAsync(0);
  expect(output()).toEqual(HIDDEN);
  await lookUp();
  expect(output()).toEqual(HIDDEN);
});

it('follows the PIN to the end of the programme, and the lock that closes again before that', async () => {
  const guide = [programme('R', -60, 3600)] as const;
  const { player, output } = await tune({ profile: CHILD, guide });
  await lookUp();
  Object.assign(modelContext.configuration, { rearmDelay: 600 });
  unlockedMedia.on('changed', () => player.judgeAgain());
  unlockedMedia.unlock(guide[0]);
  await vi.advanceTimersByTimeAsync(0);
  expect(output()).toEqual(SHOWN);
  await vi.advanceTimersByTimeAsync(601_000);
  expect(output()).toEqual(HIDDEN);
});

it('shows an unknown programme from the PIN on, however often the guide fails, but none after the lock has closed', async () => {
  const { player, channel, output, reach } = await tune({ profile: CHILD, guide: [programme('G', 60, 200)] });
  const blocks: boolean[] = [];
  await lookUp();
  Object.assign(modelContext.configuration, { rearmDelay: 150 });
  unlockedMedia.on('changed', () => player.judgeAgain());
  player.on(PlayerEvent.BlockedByParentalControl, ({ blocked }) => void blocks.push(blocked));
  unlockedMedia.unlock(channel);
  await vi.advanceTimersByTimeAsync(0);
  for (let offsetS = 1; offsetS < 200; offsetS++) {
    reach(offsetS);
    await vi.advanceTimersByTimeAsync(1000);
    expect(output()).toEqual(SHOWN);
  }
  expect(blocks).not.toContain(true);
  reach(201);
  await lookUp();
  expect([output(), blocks.at(-1)]).toEqual([HIDDEN, true]);
});

it('says why the picture goes when the lock closes again on a channel without a guide', async () => {
  const { player, channel, output, reach } = await tune({ profile: CHILD, guide: [] });
  const blocks: boolean[] = [];
  player.on(PlayerEvent.BlockedByParentalControl, ({ blocked }) => void blocks.push(blocked));
  Object.assign(modelContext.configuration, { rearmDelay: 600 });
  unlockedMedia.on('changed', () => player.judgeAgain());
  unlockedMedia.unlock(channel);
  for (let offsetS = 1; offsetS < 610; offsetS++) {
    reach(offsetS);
    await vi.advanceTimersByTimeAsync(1000);
    expect([output(), blocks.at(-1)]).toEqual(offsetS < 600 ? [SHOWN, false] : [HIDDEN, true]);
  }
});
