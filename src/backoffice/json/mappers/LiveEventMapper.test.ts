/*
 * Checks live events, the games behind them and reels as read from JSON, with the clock fixed at
 * 20:00. The cases cover what is on air, how an end is filled in, which stream is played and where
 * ratings come from. A shared game record serves as an asset of its own and as the related asset
 * of a live event, which shows how differently the two are read.
 */
import { beforeEach, expect, it } from 'vitest';
import { EntitlementState, SportEventType } from '../../../model/media/mediaTypes';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { Vrx8AccessStatus } from '../protocol/vocabulary';
import { liveEventFromJson } from './LiveEventMapper';
import { reelFromJson } from './ReelMapper';
import { sportEventFromJson } from './SportEventMapper';

/**
 * An empty hour stays an empty string, which stands for a time that the JSON doesn't give.
 */
const at = (hour: string) => hour && `2030-01-01T${hour}:00Z`;
const scheduled = (from: string, to: string) => ({ uid: 'live', startTime: at(from), endTime: at(to) });
/**
 * The stream without an address comes first, so the tests can tell who accepts it and who passes
 * on to the second.
 */
const externalResources = { stream: [{ id: 'bare' }, { id: 'full', metadata: { cdnUrl: '/stream' } }] };
const game = {
  uid: 'game',
  assetType: 'sport',
  featured: true,
  teams: ['Owls'],
  parentalRatings: { mediaAuthority: 'Board', rating: 'G' },
  externalResources: { image: ['tile', 'team-0-logo'].map((purpose) => ({ purpose, cdnUrl: purpose })) },
};

/**
 * usesApi decides whether the schedule or the polled status tells what is on air, and each call
 * binds a new context.
 */
function configure(usesApi: boolean) {
  const liveEventStatusUpdater = { usesApi, addListener: () => {}, removeListener: () => {} };
  bindFakeModelContext({ nowMs: () => Date.parse(at('20')), liveEventStatusUpdater });
}

beforeEach(() => configure(false));

it.each([
  { from: '20', to: '21', isPolled: false, isLive: false, isNow: true },
  { from: '21', to: '22', isPolled: false, isLive: true, isNow: false },
  { from: '19', to: '20', isPolled: false, isLive: true, isNow: false },
  { from: '', to: '21', isPolled: false, isLive: false, isNow: false },
  { from: '', to: '21', isPolled: false, isLive: true, isNow: true },
  { from: '21', to: '22', isPolled: true, isLive: true, isNow: true },
  { from: '19', to: '21', isPolled: true, isLive: undefined, isNow: false },
  { from: '19', to: '20', isPolled: true, isLive: true, isNow: false },
])('tells at 20:00 what is on air: %j', ({ from, to, isPolled, isLive, isNow }) => {
  // Replaces the unpolled setup of beforeEach, and must come before the event is read. By
  // schedule, 20 to 21 is on air at 20:00 and 19 to 20 is not: the start counts, the end doesn't.
  // isLive then matters only without a start. When polled, isLive decides, even before the start,
  // but not once the end has passed.
  configure(isPolled);
  expect(liveEventFromJson(scheduled(from, to), { isLive }).isNow).toBe(isNow);
});

it('ends a live event without an end after the configured time, which is not shown as its duration', () => {
  // From 19:00 without an end, the event gets 21:00, two hours later. The flag marks that end as
  // filled in, and the duration stays 0 where a real end at 20:00 gives 3600.
  expect(liveEventFromJson(scheduled('19', ''))).toMatchObject({
    end: new Date(at('21')),
    hasFallbackEndDate: true,
    metadata: { duration: 0 },
  });
  expect(liveEventFromJson(scheduled('19', '20')).metadata.duration).toBe(3600);
});

it('plays a live event only with the right to it, and then also a stream without an address', () => {
  const asset = { ...scheduled('19', '21'), externalResources };
  const assetAccess = { status: Vrx8AccessStatus.Available };
  // Without assetAccess no right is known, so nothing can be played although the asset has
  // streams.
  expect(liveEventFromJson(asset).getPlayable()).toBeUndefined();
  expect(liveEventFromJson(asset, { assetAccess }).getPlayable()).toMatchObject({ id: 'bare', url: '' });
});

it('offers a game on demand, but only describes the one behind a live event', () => {
  // Arrays must match in length too, so the single picture shows that the team logo went to its
  // team and not among the pictures.
  expect(sportEventFromJson(game)).toMatchObject({
    featured: true,
    postponed: false,
    entitlementState: EntitlementState.Unknown,
    contents: [{ id: 'game' }],
    pcRatings: [{ value: 'G' }],
    pictures: [{ type: 'tile' }],
    metadata: { teams: [{ logo: { url: 'team-0-logo' } }] },
  });
  const showing = (related: object) =>
    liveEventFromJson({ uid: 'live', relations: { 'event-related-asset': related } });
  // The same game has neither contents nor ratings of its own here, as it only describes the live
  // event.
  expect(showing(game).event).toMatchObject({ sportEventType: SportEventType.LiveEvent, contents: [], pcRatings: [] });
  // A related asset of another type than sport isn't taken as the game.
  expect(showing({ ...game, assetType: 'movie' }).event).toBeNull();
});

/**
 * The live event has no ratings itself, and its related asset comes in a list, where the test
 * above gives a bare object.
 */
const unrated = { uid: 'live', relations: { 'event-related-asset': [game] } };

it.each([
  { kind: 'live event', read: liveEventFromJson, asset: game },
  { kind: 'live event that only its game rates', read: liveEventFromJson, asset: unrated },
  { kind: 'reel', read: reelFromJson, asset: game },
])('gives a $kind its ratings, or it would be open to every child', ({ read, asset }) => {
  expect(read(asset).pcRatings.map(({ value }) => value)).toEqual(['G']);
});

it('plays a reel from its own streams that have an address', () => {
  const reel = reelFromJson({
    uid: 'reel',
    externalResources,
    relations: { reelLinks: [{ uid: 'f', title: 'Film' }] },
  });
  // The first stream has no address and is passed over, unlike for the live event above, which
  // plays it.
  expect(reel.getPlayable()?.url).toBe('/stream');
  expect(reel.parent).toEqual({ id: 'f', title: 'Film' });
  expect(reelFromJson({ uid: 'reel' }).parent).toBeUndefined();
});
