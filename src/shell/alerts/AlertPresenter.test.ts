/*
 * Runs the presenter against a simulated player and a small alert queue, on fake timers. Each test
 * gets a playing film from `setUp`, feeds alerts through `receive`, and moves time on with `pass`.
 * It then compares the presenter's status, the sounds that were started and whether the film can
 * be heard. The last test does the same with seeded random actions.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import { MINUTE_MS } from '../../core/time';
import { delay } from '../../core/timers';
import { PreviewObject } from '../../model/media/PreviewObject';
import { PlayerViews } from '../../playback/PlayerViews';
import type { EASAlert } from '../../services/alerts/alertEvents';
import { alertWith } from '../../testing/alertRecords';
import { pass, playable } from '../../testing/onDemandStage';
import { setUpPlayback } from '../../testing/playbackStage';
import { seededRandom } from '../../testing/seededRandom';
import { AlertPresenter } from './AlertPresenter';

const SOUND_S = 4;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

interface Facts {
  readonly preventS?: number;
  readonly autoCloseS?: number;
}

/** A film plays. Sounds last four seconds, and those whose address begins with "broken" fail. */
async function setUp({ preventS = 15, autoCloseS = 0 }: Facts = {}) {
  const settings = { alertPreventClosingTimeout: preventS, alertAutoCloseTimeout: autoCloseS };
  const { native, players, channels } = setUpPlayback({ settings });
  native.contentOf = () => ({ durationS: 2700 });
  native.audio.contentOf = (url) => ({
    durationS: SOUND_S,
    failsWith: url.startsWith('broken') ? MWErrorType.HttpNotFound : undefined,
  });
  // Stands in for the service's queue. `confirmViewed` takes the alert out and returns the new
  // head, which the presenter shows next, or undefined when the queue is empty.
  const waiting: EASAlert[] = [];
  Object.assign(mw, {
    eas: {
      get firstAlert() {
        return waiting[0];
      },
      confirmViewed(alert: EASAlert) {
        waiting.splice(waiting.indexOf(alert), 1);
        return waiting[0];
      },
    },
  });
  const presenter = new AlertPresenter();
  const receive = (...alerts: EASAlert[]) => {
    waiting.push(...alerts);
    presenter.showFirst();
  };
  // Pausing and muting both count as silence, so the tests don't depend on how the film is made to
  // yield.
  const isHeard = () => native.url !== undefined && native.playRate === 1 && !native.isMuted;
  const watch = async (media: Parameters<typeof players.main.start>[1]) => {
    // A start that is refused or overtaken by another must not fail the test as an unhandled
    // rejection.
    players.main.start(PlayerViews.Fullscreen, media).catch(() => {});
    await pass(200);
  };
  await watch(playable(new PreviewObject('film')));
  // Without this, a later check for silence could pass because the film had never been audible.
  expect(isHeard()).toBe(true);
  return { presenter, receive, isHeard, watch, native, players, channels, sounds: native.audio.startedUrls };
}

const idOf = (presenter: AlertPresenter) => presenter.getStatus().alert?.id;

it('shows an alert until it is closed, whatever it says of its end', async () => {
  const { presenter, receive } = await setUp();
  const until = (id: string, minutes: number) =>
    alertWith(id, undefined, { expires: new Date(Date.now() + minutes * MINUTE_MS) });
  // One ended an hour ago and the other ends in a minute, so after ten minutes both are over. The
  // first still stands, and closing it brings up the second.
  receive(until('over', -60), until('short', 1));
  await pass(10 * MINUTE_MS);
  expect(idOf(presenter)).toBe('over');
  presenter.close();
  expect(idOf(presenter)).toBe('short');
});

it('shows one alert after the other, each for its time', async () => {
  const { presenter, receive } = await setUp();
  const [first, second] = [alertWith('first'), alertWith('second')];
  receive(first, second);
  const shown: unknown[] = [];
  presenter.onChange(() => shown.push(idOf(presenter)));
  await pass(14_000);
  // One of the 15 seconds is left, so this close does nothing. The update of `second`, which isn't
  // on screen, is ignored, while that of `first` starts its 15 seconds anew. The next close, 14
  // seconds later, is therefore too early again.
  presenter.close();
  presenter.onAlertUpdated(second);
  presenter.onAlertUpdated(first);
  await pass(14_000);
  presenter.close();
  expect(idOf(presenter)).toBe('first');

  await pass(1_000);
  presenter.close();
  expect(presenter.getStatus()).toEqual({ alert: second, lockedS: 15 });
  await pass(15_000);
  presenter.close();
  expect(presenter.getStatus()).toEqual({ lockedS: 0 });
  // The first undefined is also the last entry: the screen was not blank between the two alerts.
  expect(shown.indexOf(undefined)).toBe(shown.length - 1);
});

it('replaces an alert that says something else by now, on screen and in what is heard', async () => {
  const { presenter, receive, sounds } = await setUp();
  receive(alertWith('alert', ['go north']));
  await pass(100);
  const updated = alertWith('alert', ['go south']);
  presenter.onAlertUpdated(updated);
  await pass(100);
  expect(presenter.getStatus().alert).toBe(updated);
  expect(sounds).toEqual(['go north', 'go south']);

  // A new object with equal contents: the infos are compared as JSON, so only the timers restart
  // and no sound is repeated.
  presenter.onAlertUpdated(alertWith('alert', ['go south']));
  await pass(2 * SOUND_S * 1000);
  expect(sounds).toHaveLength(2);
});

it('closes by itself even before the viewer may close it', async () => {
  const { presenter, receive } = await setUp({ autoCloseS: 10 });
  receive(alertWith('first'), alertWith('second'));
  // Ten seconds are fewer than the 15 of the lock, which holds back only the viewer. The second
  // alert then gets a full lock and ten seconds of its own.
  await pass(10_000);
  expect(presenter.getStatus()).toMatchObject({ alert: { id: 'second' }, lockedS: 15 });
  await pass(10_000);
  expect(presenter.getStatus()).toEqual({ lockedS: 0 });
});

it('plays each sound from the first source that works, and gives the film back after the last', async () => {
  const { receive, isHeard, sounds } = await setUp();
  const alert = alertWith('alert', [
    ['good', 'spare'],
    ['broken 1', 'broken 2'],
    ['broken 3', 'other'],
  ]);
  receive(alert);
  // Only "good" and "other" play, four seconds each, while the broken sources take no playing
  // time. The film is thus still silent at 7.5 seconds and back by 9.
  await pass(SOUND_S * 2_000 - 500);
  expect(isHeard()).toBe(false);
  await pass(1_500);
  expect(sounds).toEqual(['good', 'broken 1', 'broken 2', 'broken 3', 'other']);
  expect(isHeard()).toBe(true);
});

it('leaves the film alone for an alert without sounds', async () => {
  const { receive, native } = await setUp();
  const { length } = native.records;
  receive(alertWith('alert'));
  await pass(100);
  expect(native.records).toHaveLength(length);
});

/** A device that takes its time, and keeps the order. */
function slowDown(random: (below: number) => number) {
  // Each call waits for the one before it, so random delays can't change the order.
  let last = Promise.resolve();
  return () => {
    last = last.then(() => delay(random(10)));
    return last;
  };
}

it.each([1, 2, 3])(
  'never mixes the programme with an alert, and always gives it back, whatever comes when (%i)',
  async (seed) => {
    const random = seededRandom(seed);
    // Without a lock each close takes effect at once, which also lets the loop that empties the
    // queue below come to an end.
    const { presenter, receive, isHeard, watch, native, channels, sounds } = await setUp({ preventS: 0 });
    native.onRecord = slowDown(random);
    native.audio.onRecord = slowDown(random);
    const deeds = [
      () => receive(alertWith(String(random(1e6)), ['sound', ['broken', 'spare'], 'broken'].slice(random(4)))),
      () => presenter.close(),
      () => void watch(random(2) ? channels[random(5)] : playable(new PreviewObject('next film'))),
    ];
    const watchFor = async (steps: number) => {
      for (let step = 0; step < steps; step++) {
        await pass(50);
        // Checked every 50 ms: an alert's sound and the programme must not be on together.
        expect(isHeard() && native.audio.url).toBeFalsy();
      }
    };

    for (let round = 0; round < 10; round++) {
      for (let count = 0; count < 10; count++) {
        deeds[random(deeds.length)]?.();
        // Often zero, so that actions also follow each other with no time between; at most 3 × 14
        // steps, or 2.1 seconds.
        await watchFor(random(4) * random(15));
      }
      while (idOf(presenter)) presenter.close();
      receive(alertWith('last', ['one', 'two']));
      // 170 steps of 50 ms make 8.5 seconds: two sounds of four seconds, and half a second for the
      // slow device.
      await watchFor(2 * SOUND_S * 20 + 10);
      expect(sounds.slice(-2)).toEqual(['one', 'two']);
      expect([native.audio.url, isHeard()]).toEqual([undefined, true]);
    }
  },
);
