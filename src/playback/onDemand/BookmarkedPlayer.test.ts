import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { mw } from '../../core/mw';
import { delay } from '../../core/timers';
import { MediaType } from '../../model/media/mediaTypes';
import { TitleObject } from '../../model/media/TitleObject';
import { platformServices } from '../../platform/platformServices';
import { bindFakeAdapters } from '../../testing/fakeAdapters';
import { bookmarkingProfile, pass, playable, setUpOnDemand } from '../../testing/onDemandStage';
import { PlayerEvent } from '../playerEvents';

const film = (facts: Partial<TitleObject> = {}) => playable(Object.assign(new TitleObject('film'), facts));

function episode(number: number): TitleObject {
  const names = { seriesId: 'series', seriesName: 'Series', seasonId: 'season', seasonName: '', title: '' };
  return playable(Object.assign(new TitleObject(`e${number}`), { episode: { ...names, seasonNumber: 1, number } }));
}

const embedded = () => MediaType.EmbeddedTrailer as never;

function serveSeries() {
  const getSeasonEpisodesById = vi.fn(async function* () {
    yield [episode(1)];
    return [episode(2)];
  });
  Object.assign(mw.catalog, { getSeasonEpisodesById, getSeriesSeasonsById: async () => [] });
  return getSeasonEpisodesById;
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

describe('the bookmark', () => {
  it.each([
    { number: 1, position: 2675, offerS: 30, isWatched: true, next: 'e2' },
    { number: 1, position: 2675, offerS: 0, isWatched: true, next: 'e2' },
    { number: 1, position: 2665, offerS: 30, isWatched: false, next: 'e2' },
    { number: 2, position: 100, offerS: 30, isWatched: false, next: undefined },
  ])('of episode $number stopped at $position, with an offer of $offerS s, says watched: $isWatched', async (facts) => {
    const { start, stop, saved, native } = setUpOnDemand({
      settings: { showBingeWatchBeforeEndInSeconds: facts.offerS },
    });
    const readSeries = serveSeries();
    await start(episode(facts.number));
    native.report('positionChanged', { beginPosition: 0, endPosition: 2700, position: facts.position });
    native.onRecord = () => native.report('positionChanged', { beginPosition: 0, endPosition: 0, position: 0 });
    await stop();
    expect(saved).toEqual([[`e${facts.number}`, facts.position, 'series', facts.isWatched, facts.next]]);
    expect(readSeries).toHaveBeenCalledOnce();
  });

  it('is saved also when the series can not be read', async () => {
    const { start, stop, saved } = setUpOnDemand();
    // biome-ignore lint/correctness/useYield: it fails before its first page
    serveSeries().mockImplementation(async function* () {
      throw new Error('outage');
    });
    await start(episode(1), { position: 100 });
    await stop();
    expect(saved).toEqual([['e1', 100, 'series', false, undefined]]);
  });

  it('is saved at intervals while it plays and at a pause, but not for a drag', async () => {
    const { start, stop, saved, player } = setUpOnDemand({ settings: { settingBookmarkInterval: 30 } });
    await start(film());
    await player.changeParameters({ playRate: 0, ignoreBookmark: true });
    await player.changeParameters({ playRate: 1 });
    await pass(29_000);
    expect(saved).toHaveLength(0);
    await pass(41_000);
    expect(saved).toHaveLength(2);
    await player.changeParameters({ playRate: 0 });
    await pass(100_000);
    expect(saved).toHaveLength(3);
    await player.changeParameters({ playRate: 1 });
    await stop();
    await pass(100_000);
    expect(saved).toHaveLength(4);
  });

  it('goes to the profile that watched, after the save before it, and holds up no stop', async () => {
    const { start, stop, saved, player, profile } = setUpOnDemand();
    await start(film(), { position: 100 });
    profile.setBookmark.mockImplementationOnce(async () => void saved.push(await delay(5000).then(() => ['slow'])));
    await player.changeParameters({ playRate: 0 });
    await player.changeParameters({ position: 500 });
    await pass(1000);
    Object.assign(mw.customer, { currentProfile: bookmarkingProfile('other') });
    await stop();
    expect(saved).toEqual([]);
    await pass(5000);
    expect(saved).toEqual([['slow'], ['film', 500, undefined, undefined, undefined]]);
  });

  it.each([
    { since: 'nothing has moved', change: {}, positions: [100] },
    { since: 'the save was refused', wasRefused: true, change: {}, positions: [100] },
    { since: 'the viewer has jumped', change: { position: 500 }, positions: [100, 500] },
    { since: 'the viewer has skipped', change: { skip: 20 }, positions: [100, 120] },
  ])('of a pause is saved at $positions where $since', async ({ wasRefused, change, positions }) => {
    const { start, stop, saved, player, profile } = setUpOnDemand();
    await start(film(), { position: 100 });
    if (wasRefused) profile.setBookmark.mockRejectedValueOnce(new Error('outage'));
    await player.changeParameters({ playRate: 0 });
    await pass(1000);
    await player.changeParameters(change);
    await pass(1000);
    await stop();
    expect(saved.map(([, position]) => Math.round(Number(position)))).toEqual(positions);
  });

  it('is saved as the page closes, but not for one that was stopped', async () => {
    const closing = new Set<() => void>();
    const { start, stop, saved } = setUpOnDemand();
    Object.assign(platformServices.lifecycle, {
      onClosing(listener: () => void) {
        closing.add(listener);
        return () => closing.delete(listener);
      },
    });
    await start(film(), { position: 100 });
    for (const listener of closing) listener();
    await pass(0);
    expect(saved).toHaveLength(1);
    await stop();
    expect(closing.size).toBe(0);
  });

  it.each([
    ['stays where it was when the stream never began', () => film(), [600]],
    ['is no later than the end', () => playable(film(), { duration: 590 }), [590]],
    ['is kept where the length is wrong', () => playable(film(), { duration: -1 }), [600]],
    ['is not kept for a trailer', () => film({ isTrailer: true }), []],
    ['is not kept for one that has the id of its film', () => film({ isTrailer: true, getType: embedded }), []],
  ])('%s', async (_, media, positions) => {
    const { start, stop, saved, native } = setUpOnDemand();
    native.contentOf = undefined;
    await start(media(), { position: 600 });
    await stop();
    expect(saved.map(([, position]) => position)).toEqual(positions);
  });

  it('of a film that was seen to its end is deleted, and a failure of that fails no start', async () => {
    const { start } = setUpOnDemand();
    const deleteBookmark = vi.fn(() => Promise.reject(new Error('offline')));
    bindFakeAdapters({ deleteBookmark });
    expect(await start(film({ isViewedCompletely: true }))).toBeUndefined();
    expect(deleteBookmark).toHaveBeenCalledOnce();
  });
});

describe('a start at a bookmark in a stream with advertisements', () => {
  const PREROLL = [{ timeOffset: 'start', duration: '00:00:30' }];

  it('shows nothing before it has jumped behind them', async () => {
    const { start, serveAds, native, player } = setUpOnDemand();
    serveAds(PREROLL);
    const positions: number[] = [];
    player.on(PlayerEvent.PositionChanged, ({ position }) => positions.push(Math.floor(position)));
    native.onRecord = ({ position }) => (position ? delay(2000) : undefined);
    await start(film(), { position: 600 });
    expect([native.isHidden, native.position, player.getPlaybackLimitations()]).toEqual([true, 0, {}]);
    await pass(3000);
    expect([native.isHidden, native.playRate, Math.floor((native.position ?? 0) / 10)]).toEqual([false, 1, 63]);
    expect(Math.floor(Math.min(...positions) / 10)).toBe(60);
  });

  it('stays paused where it was left so, and saves nothing anew', async () => {
    const { start, stop, serveAds, native, saved } = setUpOnDemand();
    serveAds(PREROLL);
    await start(film(), { position: 600, playRate: 0 });
    await pass(3000);
    expect([native.isHidden, native.playRate, Math.floor(native.position ?? 0)]).toEqual([false, 0, 630]);
    await stop();
    expect(saved).toEqual([]);
  });

  it('lifts no parental block with the jump', async () => {
    const { start, serveAds, native } = setUpOnDemand();
    serveAds(PREROLL);
    await start(film({ isBlocked: () => true }), { position: 600 });
    await pass(3000);
    expect([native.playRate, native.isHidden, native.isMuted]).toEqual([1, true, true]);
  });

  it('plays from the bookmark when their timeline cannot be read', async () => {
    const { start, backOffice, native, player } = setUpOnDemand();
    backOffice.assetOf = (id) => ({ url: id, isAdvertisement: true });
    const onFailed = vi.fn();
    player.on(PlayerEvent.AdSessionInfoInitializeFailed, onFailed);
    await start(film(), { position: 600 });
    expect(onFailed).toHaveBeenCalledOnce();
    expect([native.isHidden, native.playRate, Math.floor(native.position ?? 0)]).toEqual([false, 1, 600]);
  });
});
