import { beforeEach, expect, test } from 'vitest';
import { HOUR_MS } from '../../../core/time';
import { EntitlementState, SeriesType, TitleType } from '../../../model/media/mediaTypes';
import { BaseMetadata } from '../../../model/media/metadata';
import { ProductObject } from '../../../model/media/ProductObject';
import { SeriesObject } from '../../../model/media/SeriesObject';
import { TitleObject } from '../../../model/media/TitleObject';
import { RecordingObject } from '../../../model/recordings/RecordingObject';
import type { RecordingCacheData } from '../../../model/recordings/recordingTypes';
import { RecordingStatus, RecordingType } from '../../../model/recordings/recordingTypes';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { airingOf, liveEventOf, recordingOf } from '../../../testing/mediaRecords';
import { IconType } from '../../../ui/kit/icon/IconType';
import { getTileIcons, prepareEventIcons, prepareMediaIcons } from './mediaIcons';
import type { MediaIcons, MediaIconsOptions } from './tags';
import { availableTileIcons, availableTileTags, defaultTileTags, TagTypes } from './tags';

const NOW_MS = 100 * HOUR_MS;
const all: MediaIconsOptions = { includeTags: availableTileTags, maxTags: -1, maxIcons: -1 };
const rated = { pcRatings: [{ authority: 'Board', value: 'PG', minimumAge: 0, advisories: [] }] };

let recording: Partial<RecordingCacheData> | undefined;

function bind(configuration = {}): void {
  const pvr = { getCachedData: () => recording as RecordingCacheData | undefined };
  const currentProfile = { isOnWatchList: () => true };
  const settings = { keepStatesOfRecordings: true, ...configuration };
  bindFakeModelContext({ currentProfile, pvr, nowMs: () => NOW_MS, configuration: settings });
  bindFakeMiddleware({ pvr, configuration: { isKeepFromExpiringEnabled: true, ...settings } });
}

beforeEach(() => {
  recording = undefined;
  bind();
});

function eventIn(hours: number, fields: object = {}) {
  const start = NOW_MS + hours * HOUR_MS;
  return Object.assign(airingOf(new TitleObject(), new Date(start - 1), new Date(start + HOUR_MS - 2)), fields);
}

const bought = Object.assign(new ProductObject('product'), { entitlementState: EntitlementState.Entitled });
const premiere = { isPPV: true, isFirstShowing: true };

const tagsOf = ({ tags }: MediaIcons) => tags.map(({ type }) => type).join();

test.each([
  { event: eventIn(0, premiere), inGuide: 'PurchasablePpv,Now', inRow: 'New,PurchasablePpv' },
  { event: eventIn(0, { ...premiere, products: [bought] }), inGuide: 'PurchasedPpv,Now', inRow: 'Now,New' },
  { event: eventIn(0, { isLiveBroadcast: true }), inGuide: 'LiveBroadcastNow', inRow: 'LiveBroadcastNow' },
  { event: eventIn(2, { isLiveBroadcast: true }), inGuide: 'LiveBroadcastFuture', inRow: 'LiveBroadcastFuture' },
  { event: eventIn(-2, { isLiveBroadcast: true }), inGuide: '', inRow: '' },
])('the guide marks a programme with "$inGuide", and a row with "$inRow"', ({ event, inGuide, inRow }) => {
  expect([prepareEventIcons(event), prepareMediaIcons(event)].map(tagsOf)).toEqual([inGuide, inRow]);
});

test.each([
  { maxTags: 0, tags: '' },
  { maxTags: -1, tags: 'PurchasablePpv,Now,New' },
  { includeTags: defaultTileTags.filter((type) => type !== TagTypes.Now), tags: 'PurchasablePpv,New' },
  { nowLiveEvent: false, tags: 'PurchasablePpv,New' },
])('the options %j decide which tags are left', ({ tags, ...options }) => {
  expect(tagsOf(prepareEventIcons(eventIn(0, premiere), options))).toBe(tags);
});

const { Scheduled, Recording, Recorded, Failed, Suspended } = RecordingStatus;

test.each([
  { status: Scheduled, hours: 1, icon: IconType.ScheduledRecordDot },
  { status: Scheduled, hours: 1, isChildRecording: true, icon: IconType.SeriesScheduledRecordDot },
  { status: Scheduled, hours: 0, icon: IconType.RecordingDot },
  { status: Scheduled, hours: 0, isChildRecording: true, icon: IconType.SeriesRecordingDot },
  { status: Recording, hours: 0, icon: IconType.RecordingDot },
  { status: Recorded, hours: -2, icon: IconType.CompletedRecordDot },
  { status: Failed, hours: -2, icon: IconType.FailedRecording },
  { status: Suspended, hours: 1 },
])('a programme in $hours h whose recording is $status has the icon $icon', ({ hours, icon, ...state }) => {
  recording = state;
  const { icons } = prepareEventIcons(eventIn(hours), { blocked: true, maxIcons: -1 });
  expect(icons).toEqual([IconType.ParentalControl, IconType.Check, ...(icon ? [icon] : [])]);
});

test('a tile tells no state of a recording', () => {
  recording = { status: Recorded };
  expect(prepareMediaIcons(eventIn(-2), all).icons).toEqual([IconType.Check]);
});

test('where no states are kept, the programme itself tells whether it is recorded', () => {
  bind({ keepStatesOfRecordings: false });
  const includeIcons = availableTileIcons.filter((type) => type !== IconType.Check);
  const icons = [-2, 0, 1].map(
    (hours) => prepareEventIcons(eventIn(hours, { isRecorded: true }), { includeIcons }).icons,
  );
  expect(icons).toEqual([[IconType.CompletedRecordDot], [IconType.RecordingDot], [IconType.ScheduledRecordDot]]);
});

test('series and kept recordings are marked before what is on the watch list', () => {
  const series = new SeriesObject('series', 'Harbour', new BaseMetadata(), SeriesType.Series);
  const folder = new RecordingObject('folder', RecordingType.Series, 'Harbour');
  const kept = recordingOf({ isDeleteProtected: true });
  const { Series, Check, IsDeleteProtected } = IconType;
  expect([series, folder, kept].map((media) => prepareMediaIcons(media).icons)).toEqual([[Series], [Series], [Check]]);
  expect(prepareMediaIcons(kept, all).icons).toEqual([Check, IsDeleteProtected]);
});

const live = (isLive: boolean, isOver = false) => {
  const metadata = Object.assign(new BaseMetadata(), { tags: [{ code: '', name: 'TV+' }] });
  const end = new Date(NOW_MS + (isOver ? -HOUR_MS : HOUR_MS));
  return Object.assign(liveEventOf({ isLive, metadata, end }), rated);
};

test.each([
  { label: 'top', isLive: true, posterTags: 'TV+,LiveBroadcastNow', besideTitle: 'PcRating' },
  { label: 'under', isLive: true, posterTags: 'TV+', besideTitle: 'LiveBroadcastNow,PcRating' },
  { label: 'under', isLive: false, posterTags: 'TV+', besideTitle: 'LiveBroadcastFuture,PcRating' },
  { label: 'under', isLive: false, isOver: true, posterTags: 'TV+', besideTitle: 'PcRating' },
])('with live labels at "$label", the picture of a live event bears $posterTags', (expected) => {
  bind({ PositionOfLiveLabel: expected.label });
  const { posterTags, mainMediaIcons } = getTileIcons(live(expected.isLive, expected.isOver), all);
  expect(tagsOf({ tags: posterTags, icons: [] })).toBe(expected.posterTags);
  expect(tagsOf(mainMediaIcons)).toBe(expected.besideTitle);
  expect(mainMediaIcons.tags.at(-1)?.customText).toBe('PG');
});

test('the tile of a title that is on air says what is new about it, not that it is on', () => {
  const title = new TitleObject('title', 'Harbour', TitleType.EPG);
  title.events = [eventIn(0, { isFirstShowing: true })];
  expect([prepareMediaIcons(title), getTileIcons(title).mainMediaIcons].map(tagsOf)).toEqual(['Now,New', 'New']);
});
