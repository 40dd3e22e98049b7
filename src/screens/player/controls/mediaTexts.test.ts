import { beforeAll, expect, it } from 'vitest';
import { HOUR_MS } from '../../../core/time';
import { loadAllTexts, loadFallbackTranslation } from '../../../i18n/translationLoader';
import type { EventObject } from '../../../model/media/EventObject';
import type { BaseMetadata } from '../../../model/media/metadata';
import { Genre } from '../../../model/media/metadata';
import { TitleObject } from '../../../model/media/TitleObject';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { airingOf, episodeOf, game, liveEventOf, recordingOf } from '../../../testing/mediaRecords';
import { toPlainText } from '../../../testing/plainText';
import type { MediaTexts } from './mediaTexts';
import { getBroadcastTexts, getMediaTexts } from './mediaTexts';

const NOON_MS = new Date(2030, 5, 10, 12).getTime();

beforeAll(() => loadAllTexts().then(loadFallbackTranslation));

const rated = { pcRatings: [{ authority: 'Board', value: 'PG', minimumAge: 0, advisories: [] }] };

function withFacts<Media extends { readonly metadata: BaseMetadata }>(media: Media): Media {
  const genres = [new Genre('d', 'Drama'), new Genre('c', 'Crime')];
  Object.assign(media.metadata, { duration: 5400, genres });
  return Object.assign(media, rated);
}

function airingAt(hour: number, fields: Partial<EventObject> = {}): EventObject {
  const start = new Date(NOON_MS + (hour - 12) * HOUR_MS);
  return Object.assign(airingOf(withFacts(episodeOf()), start, new Date(start.getTime() + HOUR_MS)), rated, fields);
}

const film = withFacts(new TitleObject('film', 'Quiet'));
const final = game();
Object.assign(final.metadata, { gameTime: new Date(NOON_MS), competitionName: 'Cup' });
const facts = 'PG · S02E05 · 1 h · Drama, Crime';

it.each<{ what: string; getTexts: () => MediaTexts; isHidden?: boolean; says: string[] }>([
  { what: 'what is on', getTexts: () => getMediaTexts(airingAt(12)), says: ['Now', 'Airing', facts] },
  { what: 'what is over', getTexts: () => getMediaTexts(airingAt(9)), says: ['Previous - 09:00', 'Airing', facts] },
  { what: 'what comes', getTexts: () => getMediaTexts(airingAt(15)), says: ['Next - 15:00', 'Airing', facts] },
  {
    what: 'a programme that is called like its episode',
    getTexts: () => getMediaTexts(airingAt(12, { name: 'Pilot' })),
    says: ['Now', 'Harbour', facts],
  },
  {
    what: 'television',
    getTexts: () => getBroadcastTexts(airingAt(12)),
    says: ['12:00 - 13:00', 'Airing', 'S02E05 - Pilot'],
  },
  {
    what: 'a recording of what is on',
    getTexts: () => getMediaTexts(recordingOf({ event: airingAt(12), duration: 3600, ...rated })),
    says: ['Now | 12:00 - 13:00', 'Harbour', facts],
  },
  {
    what: 'an episode',
    getTexts: () => getMediaTexts(withFacts(episodeOf())),
    says: ['Harbour - Season 2', 'Pilot', 'S02E05 · Drama, Crime'],
  },
  { what: 'a hidden episode', getTexts: () => getMediaTexts(withFacts(episodeOf())), isHidden: true, says: ['Pilot'] },
  { what: 'a film', getTexts: () => getMediaTexts(film), says: ['Quiet', 'PG · 1 h 30 min · Drama, Crime'] },
  {
    what: 'a film with a badge',
    getTexts: () => getMediaTexts(film, true),
    says: ['Quiet', '1 h 30 min · Drama, Crime'],
  },
  { what: 'a match', getTexts: () => getMediaTexts(final), says: ['Final', '10/06 · Cup'] },
  { what: 'a live event', getTexts: () => getMediaTexts(liveEventOf()), says: ['Concert'] },
])('tells of $what over its picture', ({ getTexts, isHidden = false, says }) => {
  bindFakeModelContext({ nowMs: () => NOON_MS });
  bindFakeMiddleware({
    configuration: { timeFormat: 'HH:mm', dateFormat: 'DD/MM', hideEpisodeMetadata: isHidden },
  });
  const { heading, title, teams, facts } = getTexts();
  expect([heading, title, teams, facts].flatMap((text) => (text ? toPlainText(text) : []))).toEqual(says);
});
