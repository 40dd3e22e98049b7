/*
 * Checks the rules that media records share: blocking by parental control, equality, list
 * membership and viewing progress. Small factories build the records, and tests that depend on the
 * profile, configuration or catalogue bind a fake model context. Parental checks read that context
 * when they are asked, not when the record is built, so the binding must come before the question.
 */
import { expect, it } from 'vitest';
import { storedDownload } from '../../testing/downloadRecords';
import { bindFakeModelContext } from '../../testing/fakeModelContext';
import { game, recordingOf } from '../../testing/mediaRecords';
import { DownloadObject } from '../downloads/DownloadObject';
import type { ParentalProfile } from '../parental/ratings';
import { PCType } from '../parental/ratings';
import { ChannelObject } from './ChannelObject';
import { EventObject } from './EventObject';
import { InvalidMedia } from './InvalidMedia';
import type { MediaObject } from './MediaObject';
import { SeriesType, TitleType } from './mediaTypes';
import { BaseMetadata } from './metadata';
import { SeriesObject } from './SeriesObject';
import { TitleObject } from './TitleObject';

/**
 * The rows below spread their overrides over this profile. Its limit for `Other` has no effect
 * there: a film rated 'R@Other' is expected to pass. The age of 14 is weighed in the age-based
 * test.
 */
const child: ParentalProfile = {
  isPCEnabled: true,
  protectAdultContent: false,
  blockUnratedEvents: false,
  blockUnratedMovies: false,
  age: 14,
  pcRatings: { Board: 'PG', Other: 'G' },
};

/**
 * Control is off, yet adult media must stay blocked: `isRestricted` still checks
 * `protectAdultContent` on that path.
 */
const PROTECTED = { isPCEnabled: false, protectAdultContent: true };
const WITHDRAWN = { pcRatings: { Board: '12' } };
/**
 * Control stays enabled but is suspended. Adult media pass too, because the child's
 * `protectAdultContent` is false.
 */
const lifted = { pcTemporarilyDisabled: true };

function rated(media: MediaObject, ...values: (string | number)[]): MediaObject {
  media.pcRatings = values.map((value) => {
    // 'R' becomes value R from `Board`, 'R@Other' names its own authority, and the number 16
    // becomes value '16' with minimum age 16. Text ratings get a minimum age of -1.
    const [rating = '', authority = 'Board'] = String(value).split('@');
    return { authority, value: rating, minimumAge: typeof value === 'number' ? value : -1, advisories: [] };
  });
  return media;
}

const film = (...ratings: (string | number)[]) => rated(new TitleObject(), ...ratings);
/**
 * With this type and no contents it counts as a programme, so `blockUnratedEvents` governs it
 * instead of `blockUnratedMovies`.
 */
const aired = () => new TitleObject('', '', TitleType.EPG);
const channel = () => new ChannelObject('one', 'One', '', 1);
/**
 * Carries just the id of its channel; whether that channel is adult comes from the catalogue bound
 * in the test.
 */
const eventOn = (channelId: string) => new EventObject('event', '', undefined, undefined, undefined, channelId);
const downloadOf = () => new DownloadObject(storedDownload());
const series = () => new SeriesObject('series', '', new BaseMetadata(), SeriesType.Series);
const adult = <Media extends MediaObject>(media: Media) => Object.assign(media, { isAdult: true });

// Each row holds a description, a record, profile overrides and the expected answer. The records
// are built while tests are collected, before the binding below runs, so building them must not
// need that context.
it.each<[string, MediaObject, Partial<ParentalProfile>, boolean]>([
  ['a film above the limit', film('R'), {}, true],
  ['a film at the limit', film('PG'), {}, false],
  ['a film with one rating too high of two', film('G', 'R'), {}, true],
  ['a film rated by an unknown authority', film('R@Other'), {}, false],
  ['a rated film when the profile has no limit', film('X'), { pcRatings: {} }, false],
  ['a film above the strictest limit when the operator has withdrawn the chosen one', film('PG'), WITHDRAWN, true],
  ['a film below that', film('G'), WITHDRAWN, false],
  ['a film when the highest rating is allowed', film('X'), { pcRatings: { Board: 'X' } }, false],
  ['an adult film with a harmless rating', adult(film('G')), {}, true],
  ['an adult film without parental control', adult(film('X')), { isPCEnabled: false }, false],
  ['a protected adult film', adult(film()), PROTECTED, true],
  ['an unrated film', film(), { blockUnratedEvents: true }, false],
  ['an unrated film when those are blocked', film(), { blockUnratedMovies: true }, true],
  ['a title that only airs when unrated films are blocked', aired(), { blockUnratedMovies: true }, false],
  ['a title that only airs when unrated events are blocked', aired(), { blockUnratedEvents: true }, true],
  ['the same without parental control', film(), { blockUnratedMovies: true, isPCEnabled: false }, false],
  ['a channel rated too high', rated(channel(), 'X'), {}, false],
  ['an event rated too high', rated(eventOn('one'), 'R'), {}, true],
  ['a harmless event on an adult channel', rated(eventOn('adult'), 'G'), {}, true],
  ['an unrated event when those are blocked', eventOn('one'), { blockUnratedEvents: true }, true],
  ['an unrated event while control is lifted', eventOn('one'), { ...lifted, blockUnratedEvents: true }, false],
  ['a film above the limit while control is lifted', film('R'), lifted, false],
  ['an adult film while control is lifted', adult(film()), lifted, false],
  ['an adult channel', adult(channel()), {}, true],
  ['an adult channel while control is lifted', adult(channel()), lifted, false],
  ['an unrated game when unrated films are blocked', game(), { blockUnratedMovies: true }, true],
  ['a harmless recording of a blocked event', rated(recordingOf({ event: eventOn('adult') }), 'G'), {}, true],
  ['an unrated recording when unrated events are blocked', recordingOf(), { blockUnratedEvents: true }, true],
  ['an unrated series recording all the same', recordingOf({ series: series() }), { blockUnratedEvents: true }, false],
  ['a recording of a protected adult programme', recordingOf({ event: adult(eventOn('one')) }), PROTECTED, true],
  ['a recording of a protected adult series', recordingOf({ series: adult(series()) }), PROTECTED, true],
  ['an unrated download when unrated films are blocked', downloadOf(), { blockUnratedMovies: true }, true],
  ['an unrated recording', recordingOf(), { blockUnratedMovies: true }, false],
])('decides whether %s is blocked', (_, media, profile, isBlocked) => {
  // The merge is shallow: `{ pcRatings: {} }` replaces the child's limits and leaves none. The
  // catalogue returns an adult channel for the id 'adult' and an ordinary one for any other.
  bindFakeModelContext({
    currentProfile: { ...child, ...profile },
    catalog: { getChannelById: (id) => (id === 'adult' ? adult(channel()) : channel()), isChannelEntitled: () => true },
  });
  expect(media.isBlocked()).toBe(isBlocked);
});

it('weighs only the first rating against the age under the age-based policy', () => {
  bindFakeModelContext({ currentProfile: child, configuration: { parentalControlPolicy: PCType.AgeBased } });
  // Against the age of 14, 16 blocks although 12 follows, 12 passes although 16 follows, and 14
  // itself is allowed. The unrated film passes because `blockUnratedMovies` is false.
  const films = [film(16, 12), film(12, 16), film(14), film()];
  expect(films.map((media) => media.isBlocked())).toEqual([true, false, false, false]);
});

it('blocks everything while there is no current profile', () => {
  bindFakeModelContext();
  // Even a film rated G is blocked: without a profile `isRestricted` answers true before it weighs
  // any rating.
  expect([film('G'), channel(), eventOn('one')].map((media) => media.isBlocked())).toEqual([true, true, true]);
});

it('never blocks a placeholder, and tells two of them apart', () => {
  bindFakeModelContext();
  // No profile is bound here, which blocks the media of the test above; a placeholder must pass
  // all the same.
  expect(new InvalidMedia().isBlocked()).toBe(false);
  expect(new InvalidMedia().equals(new InvalidMedia())).toBe(false);
});

it('is on a list only of a current profile', () => {
  // A function, so that the second call asks again under the new binding, where the missing
  // profile turns each answer into false.
  const lists = () => [new TitleObject('kept').isOnWatchList, film().isOnWatchList, channel().isFavorite];
  bindFakeModelContext({
    currentProfile: { isOnWatchList: ({ id }) => id === 'kept', isFavoriteChannel: (id) => id === 'one' },
  });
  expect(lists()).toEqual([true, false, true]);
  bindFakeModelContext();
  expect(lists()).toEqual([false, false, false]);
});

// 25 of 100 gives 0.25, 250 of 100 is capped at 1, and complete viewing gives 1 whatever the
// bookmark. A duration of 0 must give 0, where plain division would give NaN or Infinity.
it.each([
  { duration: 100, bookmark: 25, isViewedCompletely: false, progress: 0.25 },
  { duration: 100, bookmark: 250, isViewedCompletely: false, progress: 1 },
  { duration: 100, bookmark: 25, isViewedCompletely: true, progress: 1 },
  { duration: 0, bookmark: 0, isViewedCompletely: false, progress: 0 },
  { duration: 0, bookmark: 25, isViewedCompletely: false, progress: 0 },
])('has progress $progress at $bookmark of $duration seconds', ({ duration, progress, ...viewing }) => {
  const [title, match] = [new TitleObject(), game()];
  // The title and the game take their duration from metadata, while the recording below is given
  // its own.
  title.metadata.duration = match.metadata.duration = duration;
  for (const media of [title, match, recordingOf({ duration })]) {
    expect(Object.assign(media, viewing).progress).toBe(progress);
  }
});
