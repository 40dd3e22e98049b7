import type { Genre } from '../genre';
import { GENRES } from '../genre';
import type { Asset, Channel } from './assets';
import type { Catalogue } from './Catalogue';
import { DAY_MS, HOUR_MS } from './time';

const NEW_FILM_COUNT = 53;
/** Far enough in that the first screenful looks as it should, near enough to be reached with a few keys. */
const AWKWARD_POSITION = 8;

const FILTERS = {
  'live-channels': ({ channels }) => channels.filter(({ kind }) => kind === 'television'),
  'free-channels': ({ channels }) => channels.filter(({ kind }) => kind === 'fast'),
  'radio-channels': ({ channels }) => channels.filter(({ kind }) => kind === 'radio'),
  'on-now': ({ channels, guide }, nowMs) =>
    channels.filter(isWatchable).flatMap((channel) => guide.getEvents(channel, nowMs, nowMs + 1)),
  'sport-on-tv': ({ channels, guide }, nowMs) =>
    channels
      .filter((channel) => isWatchable(channel) && channel.genre === 'sport')
      .flatMap((channel) => guide.getEvents(channel, nowMs, nowMs + 6 * HOUR_MS))
      .sort((a, b) => a.startMs - b.startMs)
      .filter((event, index, all) => index === all.findIndex(({ programme }) => programme === event.programme)),
  'new-films': ({ library }) =>
    library.films
      .slice(0, NEW_FILM_COUNT)
      .toSpliced(AWKWARD_POSITION, 0, ...library.awkwardFilms, ...library.shortFilms),
  'all-films': ({ library }) => [
    ...library.films,
    ...library.awkwardFilms,
    ...library.shortFilms,
    ...library.filmsForSale,
  ],
  'films-for-sale': ({ library }) => library.filmsForSale,
  'three-gates': ({ library }) => library.filmsForSale.filter(({ uid }) => uid.startsWith('film-in-package')),
  series: ({ library }) => library.series,
  factual: ({ library }) => library.shows.filter(({ genre }) => genre !== 'news' && genre !== 'sport'),
  reels: ({ library }) => library.reels,
  'live-events': ({ fixtures }) => fixtures.getLiveEvents(),
  'match-replays': ({ fixtures }) => fixtures.getReplays(),
  matches: ({ fixtures }) => fixtures.getMatches(),
  fixtures: ({ fixtures }) => fixtures.getSeason(),
  /** Films with a preview, and what two channels show. */
  highlights: ({ library: { films }, channels }) => [
    ...films.slice(0, 2),
    ...channels.filter(({ number }) => number === 10),
    ...films.slice(2, 4),
    ...channels.filter(({ number }) => number === 5),
  ],
  'film-of-the-week': ({ library }) => library.films.slice(7, 8),
  'coming-soon': () => [],
  /** Not for everybody, which the film at its end is rated for. */
  'after-midnight': ({ library }) => [
    ...library.films.filter(({ genre }) => genre === 'thriller'),
    ...library.awkwardFilms.filter(({ rating }) => rating === '18'),
  ],
  /** Back offices that know personal categories add what the household has recorded. */
  'for-you': ({ library }) => [...library.series.slice(0, 6), ...library.films.slice(12, 24)],
  'one-of-each': (catalogue, nowMs) => oneOfEach(catalogue, nowMs),
} satisfies Record<string, (catalogue: Catalogue, nowMs: number) => readonly Asset[]>;

/** What pages and menus refer to, and what the catalogue search is asked for. */
export type FilterId = keyof typeof FILTERS | `genre-${Genre}`;

/** Without films and series, so that Pellagon's folders can't hold what they find. */
export const LIVE_FILTERS: readonly FilterId[] = [
  ...(['live-channels', 'free-channels', 'radio-channels', 'on-now', 'sport-on-tv', 'reels'] as const),
  ...(['live-events', 'match-replays', 'matches', 'fixtures'] as const),
];

/** Hidden from profiles that are not to see what is for adults. */
export const ADULT_FILTERS: readonly FilterId[] = ['after-midnight'];

/** Their content differs from one profile to another. */
export const PERSONAL_FILTERS: readonly FilterId[] = ['for-you'];

export function findFilterContent(catalogue: Catalogue, id: string, nowMs: number): readonly Asset[] | undefined {
  const genre = GENRES.find((known) => id === `genre-${known}`);
  if (genre) return [...catalogue.library.films, ...catalogue.library.shows].filter((work) => work.genre === genre);
  return Object.entries(FILTERS).find(([known]) => known === id)?.[1](catalogue, nowMs);
}

/** What tiles and badges have to tell apart. */
function oneOfEach({ channels, fixtures, guide, library }: Catalogue, nowMs: number): readonly Asset[] {
  const [channel] = channels;
  const eventsAt = (timeMs: number) => (channel ? guide.getEvents(channel, timeMs, timeMs + 1) : []);
  return [
    fixtures.getShootOut(),
    ...library.series.slice(0, 1),
    ...library.seasons.slice(0, 1),
    ...library.episodes.slice(0, 1),
    ...fixtures.getLiveEvents().slice(1, 2),
    ...fixtures.getReplays().slice(0, 1),
    ...channels.filter(({ hasLogo }) => !hasLogo).slice(0, 1),
    ...channels.filter(({ isSubscribed }) => !isSubscribed).slice(0, 1),
    ...eventsAt(nowMs - DAY_MS),
    ...eventsAt(nowMs),
    ...eventsAt(nowMs + DAY_MS),
    ...library.awkwardFilms,
  ];
}

function isWatchable({ kind, isSubscribed }: Channel): boolean {
  return kind === 'television' && isSubscribed;
}
