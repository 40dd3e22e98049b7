// @vitest-environment jsdom
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { HOUR_MS } from '../../../core/time';
import { loadAllTexts, loadFallbackTranslation } from '../../../i18n/translationLoader';
import { ChannelObject } from '../../../model/media/ChannelObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import { TitleObject } from '../../../model/media/TitleObject';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { airingOf, episodeOf, game, liveEventOf } from '../../../testing/mediaRecords';
import { toPlainText } from '../../../testing/plainText';
import { renderHook } from '../../../testing/render';
import { useMediaFacts } from './useMediaFacts';

beforeAll(() => loadAllTexts().then(loadFallbackTranslation));
// An hour ago is today.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now: new Date(2030, 5, 15, 12) }));

const hoursFromNow = (hours: number) => new Date(Date.now() + hours * HOUR_MS);

function final(isLive: boolean): MediaObject {
  const event = game();
  Object.assign(event.metadata, { competitionName: 'Cup', stadiumName: 'Arena' });
  return liveEventOf({ start: hoursFromNow(-1), end: hoursFromNow(1), event, isLive });
}

function halfWatched(): TitleObject {
  const film = Object.assign(new TitleObject('film', 'Harbour'), { bookmark: 2700 });
  Object.assign(film.metadata, {
    duration: 5400,
    productionYear: 2024,
    genres: [{ id: 'drama', name: 'Drama' }],
    shortSynopsis: 'A storm comes.',
  });
  return film;
}

it.each([
  {
    what: 'a match that is on',
    create: () => final(true),
    source: 'Cup',
    facts: /^\d\d:\d\d · Arena/,
    left: '1 h left',
  },
  {
    what: 'a match to come',
    create: () => final(false),
    source: 'Cup',
    facts: /Today.*Arena/,
    left: undefined,
  },
  {
    what: 'a film half-watched',
    create: halfWatched,
    source: 'Drama',
    facts: /1 h 30 min/,
    left: '45 min left',
  },
])('a banner tells of $what', ({ create, source, facts, left }) => {
  bindFakeModelContext({ configuration: {} });
  const media = create();
  media.isBlocked = () => false;
  bindFakeMiddleware({ configuration: { timeFormat: 'HH:mm' } });
  const told = renderHook(() => useMediaFacts(media, false)).result.current;
  expect([toPlainText(told.source ?? ''), told.progress?.timeLeft]).toEqual([source, left]);
  expect(toPlainText(told.facts ?? '')).toMatch(facts);
});

const airing = () => Object.assign(airingOf(halfWatched(), hoursFromNow(-1), hoursFromNow(1)), { channelId: 'news' });
const episode = () => Object.assign(halfWatched(), { episode: episodeOf().episode });

it.each([
  { what: 'a film', create: halfWatched, told: ['Drama', /^2024 · 1 h 30 min$/, 'A storm comes.'] },
  { what: 'a locked film', create: halfWatched, isLocked: true, told: ['', /^$/, ''] },
  {
    what: 'an episode whose number is hidden',
    create: episode,
    configuration: { hideEpisodeMetadata: true },
    told: ['', /^1 h 30 min$/, 'A storm comes.'],
  },
  {
    what: 'a film where no source is shown',
    create: halfWatched,
    showsSource: false,
    told: ['Drama', /^2024 · Drama · 1 h 30 min$/, 'A storm comes.'],
  },
  { what: 'a programme', create: airing, told: ['7 · News 24 · Drama', /\d\d:\d\d/, 'A storm comes.'] },
  { what: 'a locked programme', create: airing, isLocked: true, told: ['7 · News 24', /^$/, ''] },
  {
    what: 'a programme of the only channel',
    create: airing,
    configuration: { oneChannelUIEnabled: true },
    told: ['Drama', /\d\d:\d\d/, 'A storm comes.'],
  },
])('a banner tells of $what only what it may', ({ create, isLocked = false, showsSource, configuration, told }) => {
  bindFakeModelContext({ configuration: {} });
  const channel = new ChannelObject('news', 'News', 'News 24', 7);
  bindFakeMiddleware({
    configuration: { timeFormat: 'HH:mm', ...configuration },
    catalog: { getChannelById: () => channel },
  });
  const media: MediaObject = create();
  media.isBlocked = () => isLocked;
  const { source, facts, synopsis } = renderHook(() => useMediaFacts(media, false, showsSource)).result.current;
  const shown = [source, facts, synopsis].map((text = '') => toPlainText(text));
  expect(shown).toEqual(told.map((text) => (typeof text === 'string' ? text : expect.stringMatching(text))));
});
