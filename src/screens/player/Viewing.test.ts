/*
 * Drives a Viewing against a staged player and native side on fake timers, so that each step falls
 * at a chosen moment. The set-up starts a film whose catalogue record takes 100 ms to arrive. The
 * tests then move the clock, steer the player or report a native failure, and check what plays and
 * what state the viewing shows.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import { delay } from '../../core/timers';
import { TitleObject } from '../../model/media/TitleObject';
import { pass, playable, setUpOnDemand } from '../../testing/onDemandStage';
import { Viewing } from './Viewing';

function setUp({ isBlocked = false } = {}) {
  const stage = setUpOnDemand();
  const film = playable(Object.assign(new TitleObject('film'), { isBlocked: () => isBlocked }));
  // At 50 ms a viewing is still fetching, at 2000 ms it plays. The same film object comes back
  // each time, so a bookmark set on it is there for the next Viewing.
  const getTitleById = () => delay(100).then(() => film);
  Object.assign(mw.catalog, { getTitleById });
  const viewing = new Viewing(film);
  viewing.start();
  return { ...stage, film, viewing };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('starts nothing that parental control forbids', async () => {
  const { native, viewing } = setUp({ isBlocked: true });
  await pass(1000);
  expect([viewing.getState().isBlocked, native.startedUrls]).toEqual([true, []]);
});

it('starts nothing for a viewer who has left while the record was fetched', async () => {
  const { native, viewing } = setUp();
  await pass(50);
  // dispose moves the attempt counter on, so the fetch that ends at 100 ms finds itself unwanted
  // and tunes nothing.
  viewing.dispose();
  await pass(1000);
  expect(native.startedUrls).toEqual([]);
});

it('comes straight back at the bookmark that is still being saved', async () => {
  const { player, profile, film, viewing } = setUp();
  profile.setBookmark.mockImplementation((_, seconds) => delay(1000).then(() => film.setLocalBookmark(seconds)));
  await pass(2000);
  void player.changeParameters({ position: 600 });
  await pass(2000);
  viewing.dispose();
  await pass(100);
  // The new Viewing knows nothing of the old one's resumePosition, so the place can reach it only
  // through the film's bookmark.
  new Viewing(film).start();
  await pass(3000);
  expect(player.getParameters().position).toBeGreaterThan(600);
});

it('comes back by itself where it was, and paused if it was', async () => {
  const { native, player, viewing } = setUp();
  await pass(2000);
  void player.changeParameters({ position: 600 });
  await pass(2000);
  void player.changeParameters({ playRate: 0 });
  await pass(1000);
  native.report('error', { error: MWErrorType.PlaybackSourceError });
  await pass(1000);
  expect([native.url, viewing.getState().error?.type]).toEqual([undefined, MWErrorType.PlaybackSourceError]);
  await pass(32_000);
  expect([native.url, viewing.getState().error, player.getParameters().playRate]).toEqual(['film', undefined, 0]);
  // Two seconds of play after the jump to 600 give 602; a precision of -1 allows a difference
  // below 5 seconds.
  expect(player.getParameters().position).toBeCloseTo(602, -1);
});

it.each([
  { when: 'starts', startedBeforeMs: 50 },
  { when: 'comes back after a failure', startedBeforeMs: 2000 },
])('stays silent when it $when for a viewer who has left the application', async ({ startedBeforeMs }) => {
  const { native, lifecycle, player, backOffice } = setUp();
  // Without allowPause, pause() would return before it sets the play rate.
  backOffice.assetOf = (url) => ({ url, playbackLimitations: { allowPause: true } });
  await pass(startedBeforeMs);
  if (native.url) native.report('error', { error: MWErrorType.PlaybackSourceError });
  lifecycle.setState('background');
  await pass(33_000);
  expect([native.url, player.getParameters().playRate]).toEqual(['film', 0]);
});
