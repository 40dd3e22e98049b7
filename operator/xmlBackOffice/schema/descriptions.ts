/*
 * Turns works, series and seasons into the descriptive properties of an answer: rating, genre,
 * texts, pictures and people. The tables are meant to be spread into or picked from by schemas,
 * and the choice of language comes from the inquiry. Pictures are made for any asset, channels
 * included. The people properties all go through one split of a full name, once as joined text and
 * once as separate fields.
 */
import { Vrx8AssetType } from '../../../src/backoffice/json/protocol/vocabulary';
import type { Asset, Season, Series } from '../../catalogue/assets';
import { RATING_AUTHORITY } from '../../catalogue/assets';
import { GENRE_NAMES } from '../../catalogue/words/genreNames';
import type { Text } from '../../language';
import { assetImages } from '../../pictures/assetImages';
import type { Title } from './items';
import type { Inquiry, Property } from './schema';

type Described = Title['work'] | Series | Season;

const synopsis: Property<Described> = (work, { language }) => work.synopsis[language];

/** What titles and series have in common. */
export const descriptions = {
  IsAdult: ({ rating }) => rating === '18',
  // The age is the number the rating starts with: "18" gives 18, while a rating that starts with
  // no number gives 0 and still keeps its own text as value.
  Ratings: ({ type, rating }) =>
    type === Vrx8AssetType.Trailer
      ? []
      : [{ authority: RATING_AUTHORITY, inferredMinimumAge: Number.parseInt(rating, 10) || 0, value: rating }],
  Pictures: picturesOf,
  Genres: ({ genre }, { language }) => [{ type: genre, Value: GENRE_NAMES[genre][language] }],
  // The guard keeps a missing year undefined, where the template alone would give the text
  // "undefined".
  ProductionDate: ({ year }) => year && `${year}`,
  ShortSynopsis: synopsis,
  MediumSynopsis: synopsis,
  LongSynopsis: ({ longSynopsis, synopsis }, { language }) => (longSynopsis ?? synopsis)[language],
} satisfies Record<string, Property<Described>>;

/** Not listed with a title, but a work has them. */
export const people = {
  Actors: ({ actors = [] }, { language }) => actors.map((person) => namesOf(person, language).join(', ')),
  Directors: ({ directors = [] }, { language }) => directors.map((person) => namesOf(person, language).join(', ')),
  ActorsCharacters: ({ actors = [] }, { language }) => actors.map((person) => creditOf(person, language)),
  DirectorNames: ({ directors = [] }, { language }) => directors.map((person) => creditOf(person, language)),
} satisfies Record<string, Property<Described>>;

export function picturesOf(asset: Asset, { origin, language }: Inquiry): object[] {
  return assetImages(asset, origin, language).map(({ purpose, cdnUrl, metadata: { width, height } }) => ({
    type: purpose,
    resolution: `${width}x${height}`,
    Value: cdnUrl,
  }));
}

function creditOf(person: Text, language: Inquiry['language']): object {
  const [familyName, givenName] = namesOf(person, language);
  return { givenName, familyName };
}

/**
 * The last word is the family name and all before it the given name: "Ann Lee Hall" gives "Hall"
 * and "Ann Lee", hence "Hall, Ann Lee" in Actors. A single word becomes the family name, with an
 * empty given name.
 */
function namesOf(person: Text, language: Inquiry['language']): [family: string, given: string] {
  const names = person[language].split(' ');
  return [names.at(-1) ?? '', names.slice(0, -1).join(' ')];
}
