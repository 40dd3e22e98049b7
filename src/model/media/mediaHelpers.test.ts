/*
 * Checks the helpers for media items against small records built in place: the guards, names,
 * metadata, durations, and the picking, comparing and sorting of lists. The model context is bound
 * anew before each test with a clock that stands at 500, so times in the records are to be read
 * against that number. The tables of it.each are built while the file loads, before that hook has
 * run.
 */
import { beforeEach, expect, it } from 'vitest';
import { captureLog } from '../../testing/captureLog';
import { bindFakeModelContext } from '../../testing/fakeModelContext';
import { airingOf, allowUntil, episodeOf, recordingOf } from '../../testing/mediaRecords';
import { RecordingStatus, RecordingType } from '../recordings/recordingTypes';
import { ChannelObject } from './ChannelObject';
import { ContentObject } from './ContentObject';
import { isContent, isSeason, isSeries } from './guards';
import { getMediaName } from './mediaDescription';
import { getMediaDuration } from './mediaDuration';
import { areMediaArraysEqual, compareByLastViewDateDescending, findPlayableRecording } from './mediaLists';
import { ContentType, SeriesType } from './mediaTypes';
import { BaseMetadata, InvalidMetadata } from './metadata';
import { getMetadataFromMedia, isInvalidMedia } from './metadataFacts';
import { PlaybackStreamObject } from './PlaybackStreamObject';
import { SeriesObject } from './SeriesObject';
import { TitleObject } from './TitleObject';

/**
 * Shared by several tests as the item that fits nowhere: it has no metadata, no length and no view
 * date. Its name is empty, so the naming test expects its number, '7'.
 */
const channel = new ChannelObject('one', undefined, '', 7);
const seriesOf = (type: SeriesType) => new SeriesObject('one', 'Harbour', new BaseMetadata(), type);

beforeEach(() => bindFakeModelContext({ nowMs: () => 500 }));

it('tells a season from its series, and a content from other playables', () => {
  const items = [seriesOf(SeriesType.Season), seriesOf(SeriesType.VirtualSeries), channel, undefined];
  // The season counts as a series too, so the first two are true here, while the next check keeps
  // just the first.
  expect(items.map(isSeries)).toEqual([true, true, false, false]);
  expect(items.map(isSeason)).toEqual([true, false, false, false]);
  const playables = [new ContentObject(''), new PlaybackStreamObject('', '', ''), channel, undefined];
  expect(playables.map(isContent)).toEqual([true, false, false, false]);
});

// Each row ends with two expected names: the default one, then the one with showEpisodeTitle.
// Where the season is missing, or just the ids are left, isSeriesEpisode refuses the episode, and
// both fall back to the title's own name, 'Harbour 2.5'.
it.each([
  ['an episode', episodeOf(), 'Harbour', 'Pilot'],
  ['its recording', recordingOf({ event: airingOf(episodeOf()) }), 'Harbour', 'Pilot'],
  ['an episode without a title', episodeOf({ title: '' }), 'Harbour', 'Harbour'],
  ['an episode of no season', episodeOf({ seasonId: '' }), 'Harbour 2.5', 'Harbour 2.5'],
  ['one with only ids', episodeOf({ seriesName: '', number: -1, seasonNumber: -1 }), 'Harbour 2.5', 'Harbour 2.5'],
  ['an event with an empty title', airingOf(new TitleObject()), 'Airing', 'Airing'],
  ['a channel without a name', channel, '7', '7'],
])('names %s', (_, media, name, ownName) => {
  expect([getMediaName(media), getMediaName(media, { showEpisodeTitle: true })]).toEqual([name, ownName]);
});

it('answers empty metadata, and says so, for the kinds that have none', () => {
  const logged = captureLog();
  const title = episodeOf();
  expect(getMetadataFromMedia(recordingOf({ event: airingOf(title) }))).toBe(title.metadata);
  // Read before the failing lookups, to prove that a successful one logs nothing.
  expect(logged()).toBe('');
  expect(getMetadataFromMedia(channel)).toBeInstanceOf(InvalidMetadata);
  expect(getMetadataFromMedia(recordingOf({ recordingType: RecordingType.Series }))).toBeInstanceOf(InvalidMetadata);
  // Both messages are expected in the order of the two calls; the s flag lets the dot run across
  // line breaks between them.
  expect(logged()).toMatch(/Unsupported media type: Channel.*only available for single recording/s);
});

it('takes a title for invalid only when nothing at all is known of it', () => {
  const described = new TitleObject();
  described.metadata.mediumSynopsis = 'A story';
  // One known thing is enough to be valid: a medium synopsis for the second, a name for the third.
  // The airing is false for another reason: it is neither a title nor a game, however empty the
  // title within.
  const items = [new TitleObject(), described, new TitleObject('', 'Named'), airingOf(new TitleObject())];
  expect(items.map(isInvalidMedia)).toEqual([true, false, false, false]);
});

/**
 * Three seconds long, which the VOD row below expects as 3000; its end at 900 lies after the
 * clock's 500.
 */
const contents = [Object.assign(allowUntil(900, new ContentObject('')), { duration: 3 })];

it.each([
  [ContentType.NPLTV, airingOf(episodeOf(), new Date(100), new Date(700)), 600],
  [ContentType.LIVE, channel, 0],
  [ContentType.NPVR, recordingOf({ duration: 2 }), 2000],
  [ContentType.VOD, Object.assign(episodeOf(), { contents }), 3000],
  [ContentType.VOD, episodeOf(), 0],
])('measures a playback of the kind %s in milliseconds', (type, media, ms) => {
  expect(getMediaDuration(media, type)).toBe(ms);
});

it('plays no recording of which there is nothing, whatever contents it names', () => {
  const { Scheduled, Failed, Recording, Recorded } = RecordingStatus;
  // Play is allowed for all four, so the status alone makes the difference. Scheduled and Failed
  // come first and must be passed over, which leaves Recording as the first match.
  const recordings = [Scheduled, Failed, Recording, Recorded].map((status) =>
    recordingOf({ status, isPlayAllowed: () => true }),
  );
  expect(findPlayableRecording(recordings)?.status).toBe(Recording);
  expect(findPlayableRecording(recordings.slice(0, 2))).toBeUndefined();
});

it('compares lists by kind and id, and sorts the latest viewed first', () => {
  const viewed = (id: string, ms: number) => Object.assign(new TitleObject(id), { lastViewDate: new Date(ms) });
  const sorted = [viewed('one', 1), viewed('two', 2)].sort(compareByLastViewDateDescending);
  expect(areMediaArraysEqual(sorted, [new TitleObject('two'), new TitleObject('one')])).toBe(true);
  // The channel has the id 'one' as well, so it is the kind that makes the lists differ.
  expect(areMediaArraysEqual(sorted, [new TitleObject('two'), channel])).toBe(false);
  // The channel has no view date, which makes the pair equal.
  expect(compareByLastViewDateDescending(viewed('one', 1), channel)).toBe(0);
});
