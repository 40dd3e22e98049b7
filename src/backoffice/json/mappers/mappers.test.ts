/*
 * Runs whole assets, line-ups, guides and profiles through their mappers and compares the
 * resulting model objects. A table covers the kinds of asset, both complete and with wrong or
 * missing fields, and shows which values fall back on a relation or a default. Other tests
 * separate input that is refused with an error from entries that are silently left out. The clock
 * is fixed before each test, because catch-up depends on the current time.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { NO_CHANNEL_NUMBER } from '../../../model/media/ChannelObject';
import { MediaType } from '../../../model/media/mediaTypes';
import { PCType } from '../../../model/parental/ratings';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { profilesFromJson } from '../../core/profiles/profileMapper';
import { channelsFromJson, eventsFromJson } from './ChannelMapper';
import { mediaFromJson } from './ContentMapper';

const image = (cdnUrl: string) => ({ image: [{ purpose: 'tile', cdnUrl }] });
/**
 * 'Board' is the authority whose ratings these tests expect to be kept; the film's rating from
 * 'Elsewhere' is dropped.
 */
const rating = (value: string, mediaAuthority = 'Board') => ({ mediaAuthority, rating: value });
const airing = (uid: string, hour: string) => ({ uid, stationUid: 'one', startTime: `2030-01-01T${hour}:00Z` });

// Now is the midnight that ends 1 January 2030, so the airings below all began earlier. Catch-up
// until 8 January is still open, and catch-up until 23:00 on the 1st has just closed.
beforeEach(() => bindFakeModelContext({ nowMs: () => Date.parse('2030-01-02T00:00Z') }));

describe('an asset', () => {
  // One record plays two parts: the relation of an episode, and an asset of its own in the season
  // case. It carries its series, so an episode reaches the series through it.
  const season = { uid: 's2', title: 'Two', number: '2', relations: { 'season-series': { uid: 's', title: 'Saga' } } };
  // The rating here is a single record and not a list, so the event case that borrows it also
  // shows that a lone rating is read.
  const related = {
    'event-related-asset': [{ title: 'Film', externalResources: image('film'), parentalRatings: rating('R') }],
  };
  // There is no end time, which is why an event is expected to end at the epoch.
  const event = { assetType: 'epg-event', title: 'Slot', ...airing('a', '20') };

  // A row holds the name of the case, the asset, the expected type and the fields to compare.
  // Fields that are not listed are ignored, but a listed array must match in length too, so
  // dropped entries are really checked.
  it.each<[string, object, MediaType, object]>([
    [
      'a film',
      {
        assetType: 'movie',
        releaseYear: 1999,
        actors: ['Ann Lee', 7],
        taxonomyTerms: { genres: { 1: 'b', 2: 'A', 3: '', 4: 'C' } },
        parentalRatings: [rating('12', 'Elsewhere'), rating(''), rating('PG')],
        externalResources: {
          image: [{ purpose: 'tile', cdnUrl: 'a', metadata: { width: 4 } }, { purpose: 'logo' }, null],
        },
      },
      MediaType.Title,
      {
        episode: null,
        metadata: {
          productionYear: 1999,
          actors: [{ firstName: 'Ann Lee' }],
          genres: [{ name: 'A' }, { name: 'b' }, { name: 'C' }],
        },
        pcRatings: [{ authority: 'Board', value: 'PG' }],
        pictures: [{ type: 'tile', url: 'a', width: 4, height: 0 }],
      },
    ],
    [
      'a show whose description is all wrong',
      { assetType: 'show', title: 5, duration: 'long', taxonomyTerms: [], externalResources: 'none', relations: 1 },
      MediaType.Title,
      { name: '', pictures: [], progress: 0, metadata: { duration: 0, productionYear: -1, genres: [] } },
    ],
    [
      'an episode',
      { assetType: 'episode', title: 'Pilot', number: '12', relations: { 'episode-season': [season] } },
      MediaType.Title,
      { episode: { title: 'Pilot', number: 12, seasonId: 's2', seasonNumber: 2, seriesId: 's', seriesName: 'Saga' } },
    ],
    [
      'a stray episode',
      { assetType: 'episode', number: 'x' },
      MediaType.Title,
      { episode: { number: -1, seasonNumber: -1, seriesId: '' } },
    ],
    ['a season', { assetType: 'season', ...season }, MediaType.Season, { seasonNumber: 2, parentSeriesId: 's' }],
    [
      'a series',
      { assetType: 'series', episodeSortOrder: 'desc' },
      MediaType.Series,
      { episodeSortDescending: true, seasonSortDescending: false },
    ],
    [
      'an event without a title',
      event,
      MediaType.Event,
      { name: 'Slot', channelId: 'one', end: new Date(0), hasTstv: false },
    ],
    [
      'an event that has all from its relations',
      { ...event, stationUid: '', relations: { ...related, 'event-epg-station': [{ uid: 'two' }] } },
      MediaType.Event,
      { name: 'Film', channelId: 'two', pictures: [{ url: 'film' }], pcRatings: [{ value: 'R' }] },
    ],
    [
      'an event with its own picture and rating',
      { ...event, relations: related, externalResources: image('own'), parentalRatings: [rating('G')] },
      MediaType.Event,
      { pictures: [{ url: 'own' }], pcRatings: [{ value: 'G' }] },
    ],
    [
      'an event with catch-up',
      { ...event, isTimeshiftEnabled: true, TSTVAvailabilityEnd: '2030-01-08T00:00Z' },
      MediaType.Event,
      { hasTstv: true },
    ],
    [
      'an event whose catch-up is over',
      { ...event, isTimeshiftEnabled: true, TSTVAvailabilityEnd: '2030-01-01T23:00Z' },
      MediaType.Event,
      { hasTstv: false },
    ],
  ])('becomes %s', (_, asset, type, fields) => {
    // The default uid comes first, so an asset's own uid replaces it: the event keeps 'a' and the
    // season 's2'.
    const media = mediaFromJson({ uid: 'id', ...asset });
    expect(media?.getType()).toBe(type);
    expect(media).toMatchObject(fields);
  });

  // These assets get no default uid, so the film really lacks one. The message is matched as a
  // part of the error's text, and the last one ends with the event's own uid, 'a'.
  it.each([
    [{ assetType: 'movie' }, 'asset.uid: expected an id'],
    [{ ...event, startTime: 'tonight' }, 'event.startTime: expected a time'],
    [{ ...event, stationUid: null }, 'event.stationUid: eventFromJson: lack of data: no channel JSON for: a'],
  ])('is refused with the name of the field: %j', (asset, message) => {
    expect(() => mediaFromJson(asset)).toThrow(message);
  });

  it('has no ratings under the age-based policy', () => {
    // This replaces the context bound by beforeEach, which is bound anew for the next test. The
    // film in the table keeps a 'Board' rating, so the policy alone explains the empty list.
    bindFakeModelContext({ configuration: { parentalControlPolicy: PCType.AgeBased } });
    expect(mediaFromJson({ uid: 'id', assetType: 'movie', parentalRatings: [rating('R')] })?.pcRatings).toEqual([]);
  });
});

it('reads the line-up, less the stations without an id', () => {
  // '007' reads as 7 and '12a' as 12, while 'HD' holds no number at all. Station 'c' has neither a
  // call sign nor a title, so its number 0 becomes the name '0'. A station counts as subscribed
  // unless it says otherwise.
  const stations = [
    { uid: 'a', callSign: 'A', title: 'Alpha', channelNumber: '007', isRadio: true },
    { title: 'Nameless' },
    { uid: 2, title: 'Beta', channelNumber: '12a', isSubscribed: false },
    null,
    { uid: 'c', channelNumber: 0 },
    { uid: 'd', title: 'Delta', channelNumber: 'HD' },
  ];
  expect(channelsFromJson(stations)).toMatchObject([
    { id: 'a', name: 'A', longName: 'Alpha', lcn: 7, isRadio: true, isSubscribed: true },
    { id: '2', name: 'Beta', lcn: 12, isRadio: false, isSubscribed: false },
    { id: 'c', name: '0', lcn: 0 },
    { id: 'd', lcn: NO_CHANNEL_NUMBER },
  ]);
  // A bad entry costs only itself, but an answer that is not a list is an error.
  expect(() => channelsFromJson({ stations })).toThrow('stations: expected a list');
});

it('orders each block of the guide by start, and loses only the events and stations that are broken', async () => {
  // Station 'one' comes in two blocks, each sorted by itself: 18 goes before 22, and the later
  // block is appended, so 20 stays last. 'lost' has no start time and drops out alone. 'silent'
  // and 'broken' have no list of events and vanish, while 'empty' keeps its key with an empty
  // list.
  const guide = await eventsFromJson([
    { uid: 'one', events: [airing('late', '22'), { uid: 'lost' }, airing('first', '18')] },
    { uid: 'silent' },
    { uid: 'broken', events: 'none' },
    { uid: 'empty', events: [] },
    { uid: 'one', events: [airing('between', '20')] },
  ]);
  expect([...guide].map(([id, events]) => [id, events.map((event) => event.id)])).toEqual([
    ['one', ['first', 'late', 'between']],
    ['empty', []],
  ]);
});

it('reads profiles, less those without a usable id', () => {
  // Attributes arrive as text, even the yes-or-no ones, so 'false' has to be read as a word: as a
  // plain condition, any text that is not empty would be true.
  const texts = { UILanguage: 'he', YearOfBirth: '1990', ShowAdultContent: 'false', BlockUnratedMovies: 'true' };
  const attributes = { ...texts, IsChildProfile: true, PCRatings: { Board: 12 } };
  // The ids 0 and '' are unusable and their entries go, while the number 7 becomes '7'. 'bare' has
  // nothing but an id and shows the defaults.
  const entries = [
    { id: 7, main: true, username: '', name: 'Noa', requiresPin: true, attributes },
    { id: 0 },
    { id: '' },
    { id: 'bare' },
  ];
  expect(profilesFromJson(entries)).toMatchObject([
    {
      id: '7',
      type: 'main',
      name: 'Noa',
      pinState: 'ProfilePinRequired',
      uiLanguage: 'he',
      yearOfBirth: 1990,
      isPCEnabled: true,
      showAdultContent: false,
      blockUnratedMovies: true,
      pcRatings: { Board: '12' },
    },
    { id: 'bare', type: 'normal', name: '', uiLanguage: '', yearOfBirth: -1, isPCEnabled: false },
  ]);
});
