/*
 * Invents the part of the catalogue that stays the same while the clock runs: films, series with
 * their seasons and episodes, shows and reels, beside the fixed films and the short series.
 * createLibrary makes one Studio and calls it for films, then series, then shows. These draw from
 * one random, so the order of the calls decides the result, and one more draw changes what is made
 * after it. Helpers outside the class derive trailers and reels without drawing.
 */
import { Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import { ContentManager } from '../../src/model/media/mediaTypes';
import type { Genre } from '../genre';
import { GENRES } from '../genre';
import type { Text } from '../language';
import { text } from '../language';
import { Random } from '../random';
import type { Episode, Film, Rating, Reel, Season, Series, Show, Trailer } from './assets';
import { PARTNER } from './assets';
import { awkwardFilms } from './awkwardFilms';
import { filmsForSale } from './filmsForSale';
import { shortFilms, shortSeries } from './shorts';
import { inventPeople, joinTexts, Writer } from './Writer';
import type { FactualGenre } from './words/factual';
import { FORMATS } from './words/factual';
import type { FictionGenre } from './words/fiction';
import { EPISODE_TITLES, FICTION_GENRES, PRAISE, STORIES, TITLES, TURNS } from './words/fiction';

/**
 * Counts the awkward films too, which are taken off before inventing: 400 less 4 leaves 396.
 */
const FILM_COUNT = 400;
const SERIES_PER_GENRE = 2;
const SHOWS_PER_GENRE = 16;
/** More than a client reads at once. */
const REEL_COUNT = 120;
/**
 * These are the films at index 0 to 3. The indices below have to lie past them and differ from
 * each other, as withExtras gives a film one extra at most.
 */
const TRAILER_COUNT = 4;
const PROMOTING_FILM_INDEX = 4;
const PARTNER_FILM_INDEX = 5;
const MANAGED_FILM_INDEX = 6;
const SPECIAL_TRACKS_FILM_INDEX = 11;
const SHORT_SERIES_POSITION = 8;
/**
 * Films at index 0 to 24 are of this year, the one at 25 is of last year, and the one at 395 is
 * fifteen years old.
 */
const FILMS_PER_YEAR = 25;

/** Everything that does not move with the clock. */
export interface Library {
  /** The newest first. */
  readonly films: readonly Film[];
  readonly awkwardFilms: readonly Film[];
  readonly shortFilms: readonly Film[];
  /** Empty where the operator sells nothing. */
  readonly filmsForSale: readonly Film[];
  readonly series: readonly Series[];
  readonly seasons: readonly Season[];
  readonly episodes: readonly Episode[];
  readonly shows: readonly Show[];
  readonly reels: readonly Reel[];
}

export function createLibrary(seed: string, thisYear: number, isSelling: boolean): Library {
  const studio = new Studio(new Random(`${seed} library`), thisYear);
  const awkward = awkwardFilms(thisYear);
  const short = shortFilms(thisYear);
  const films = inTurn(FICTION_GENRES, FILM_COUNT - awkward.length)
    .map((genre, index) => studio.film(genre, index))
    .map(withExtras);
  const sagas = inTurn(FICTION_GENRES, FICTION_GENRES.length * SERIES_PER_GENRE).map((genre, index) =>
    studio.saga(genre, index),
  );
  // Put in after the others were numbered, so that their uids don't shift.
  sagas.splice(SHORT_SERIES_POSITION, 0, shortSeries(thisYear));
  const factualGenres = GENRES.filter(isFactual);
  return {
    films,
    awkwardFilms: awkward,
    shortFilms: short,
    filmsForSale: isSelling ? filmsForSale(thisYear) : [],
    series: sagas.map((saga) => saga.series),
    seasons: sagas.flatMap((saga) => saga.seasons),
    episodes: sagas.flatMap((saga) => saga.episodes),
    shows: inTurn(factualGenres, factualGenres.length * SHOWS_PER_GENRE).map((genre, index) =>
      studio.show(genre, index),
    ),
    reels: films.slice(0, REEL_COUNT).map(reelOf),
  };
}

/** Invents works, no two of them under one title. */
class Studio {
  /**
   * English titles, shared by films, series and shows. Seasons and episodes don't take part, so
   * their titles can repeat.
   */
  private readonly takenTitles = new Set<string>();

  constructor(
    private readonly random: Random,
    private readonly thisYear: number,
  ) {}

  film(genre: FictionGenre, index: number): Film {
    return {
      ...this.story(genre),
      type: Vrx8AssetType.Movie,
      uid: `film-${index + 1}`,
      year: this.thisYear - Math.floor(index / FILMS_PER_YEAR),
      durationS: this.random.integer(78, 142) * 60,
    };
  }

  saga(genre: FictionGenre, index: number): { series: Series; seasons: Season[]; episodes: Episode[] } {
    const seasonCount = this.random.integer(1, 5);
    // Keeps the seasons from being dated past this year: with three seasons and a second draw of
    // 1, the first is of three years ago and the last of one year ago.
    const year = this.thisYear - seasonCount + 1 - this.random.integer(0, 3);
    const series: Series = { ...this.story(genre), type: Vrx8AssetType.Series, uid: `series-${index + 1}`, year };
    // A season takes over what it doesn't set itself, such as synopsis, rating and actors. It
    // holds the very object of its series, which the guide compares by identity.
    const seasons = countTo(seasonCount).map(
      (number): Season => ({
        ...series,
        type: Vrx8AssetType.Season,
        uid: `${series.uid}-s${number}`,
        title: text(`Season ${number}`, `עונה ${number}`),
        year: year + number - 1,
        number,
        series,
      }),
    );
    const episodes = seasons.flatMap((season) =>
      countTo(this.random.integer(6, 12)).map((number) => this.episode(genre, season, number)),
    );
    return { series, seasons, episodes };
  }

  show(genre: FactualGenre, index: number): Show {
    const { title, writer } = this.freshTitle(FORMATS[genre].titles);
    return {
      type: Vrx8AssetType.Show,
      uid: `show-${index + 1}`,
      title,
      genre,
      synopsis: writer.writeOneOf(FORMATS[genre].blurbs),
      year: this.thisYear - this.random.integer(0, 2),
      rating: 'All',
      durationS: this.random.pick(genre === 'sport' ? [55, 85, 115] : [25, 28, 42, 55]) * 60,
    };
  }

  private episode(genre: FictionGenre, season: Season, number: number): Episode {
    const writer = new Writer(this.random, STORIES[genre].subjects);
    const { rating, year, actors } = season;
    const isShort = genre === 'comedy' || genre === 'animation';
    return {
      type: Vrx8AssetType.Episode,
      uid: `${season.uid}-e${number}`,
      title: writer.writeOneOf(EPISODE_TITLES),
      genre,
      synopsis: joinTexts([season.synopsis, writer.writeOneOf(TURNS)]),
      rating,
      year,
      actors,
      durationS: (isShort ? this.random.integer(21, 28) : this.random.integer(41, 56)) * 60,
      number,
      season,
    };
  }

  private story(genre: FictionGenre) {
    const { random } = this;
    const { titles, subjects, premises } = STORIES[genre];
    const { title, writer } = this.freshTitle([...titles, ...TITLES], subjects);
    // The long synopsis has all three sentences, the short one only the first, the first two or
    // all of them.
    const sentences = [premises, TURNS, PRAISE].map((phrases) => writer.writeOneOf(phrases));
    // 12 is listed twice, which doubles its chance. Nothing here goes above 16, the limit of the
    // demonstration profiles.
    const ratings: Rating[] = genre === 'family' || genre === 'animation' ? ['All', '7'] : ['7', '12', '12', '16'];
    return {
      title,
      genre,
      synopsis: joinTexts(sentences.slice(0, random.integer(1, sentences.length))),
      longSynopsis: joinTexts(sentences),
      rating: random.pick(ratings),
      actors: inventPeople(random, random.integer(2, 6)),
      directors: inventPeople(random, 1),
    };
  }

  private freshTitle(patterns: readonly Text[], subjects?: readonly Text[]): { title: Text; writer: Writer } {
    // Each attempt takes a new Writer, as the words of one are fixed and leave few titles to try.
    // The loop ends once a title is free, so the patterns need more combinations than there are
    // works to name.
    for (;;) {
      const writer = new Writer(this.random, subjects);
      const title = writer.writeOneOf(patterns);
      if (this.takenTitles.has(title.en)) continue;
      this.takenTitles.add(title.en);
      return { title, writer };
    }
  }
}

/** The first films have them, so that each is found without a search. */
function withExtras(film: Film, index: number, films: readonly Film[]): Film {
  if (index < TRAILER_COUNT) return { ...film, trailer: trailerOf(film) };
  // Here films is the list before extras are added, so the promoted film is the plain one, without
  // its trailer.
  if (index === PROMOTING_FILM_INDEX) return { ...film, promotes: films[0] };
  if (index === MANAGED_FILM_INDEX) return { ...film, manager: ContentManager.Toolbox };
  if (index === SPECIAL_TRACKS_FILM_INDEX) return { ...film, hasSpecialTracks: true };
  return index === PARTNER_FILM_INDEX ? { ...film, partner: PARTNER } : film;
}

function trailerOf({ uid, title, genre, synopsis }: Film): Trailer {
  return {
    type: Vrx8AssetType.Trailer,
    uid: `${uid}-trailer`,
    title: joinTexts([text('Trailer:', 'קדימון:'), title]),
    genre,
    synopsis,
    rating: 'All',
    durationS: 12,
  };
}

/**
 * Lasts 24, 36, 48 or 60 seconds by turns. It holds the film with its extras, as reels are made
 * from the finished list.
 */
function reelOf(film: Film, index: number): Reel {
  return {
    type: Vrx8AssetType.Reel,
    uid: `reel-${index + 1}`,
    title: joinTexts([text('First look:', 'הצצה ראשונה:'), film.title]),
    genre: film.genre,
    synopsis: film.synopsis,
    rating: 'All',
    durationS: 24 + (index % 4) * 12,
    film,
  };
}

function isFactual(genre: Genre): genre is FactualGenre {
  return genre in FORMATS;
}

function countTo(last: number): number[] {
  return Array.from({ length: last }, (_, index) => index + 1);
}

/**
 * Goes round the items until there are enough: a, b and c with a count of 5 take two rounds, cut
 * to a, b, c, a, b. That way the genres are spread evenly and alternate from the start of a list.
 */
function inTurn<Item>(items: readonly Item[], count: number): Item[] {
  return countTo(Math.ceil(count / items.length))
    .flatMap(() => items)
    .slice(0, count);
}
