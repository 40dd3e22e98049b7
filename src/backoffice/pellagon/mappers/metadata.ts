import type { Fields } from '../../../core/lenient';
import { dateOf, numberOf, textOf, textsOf } from '../../../core/lenient';
import { SECONDS_IN_MINUTE } from '../../../core/time';
import { BaseMetadata, Credits, Genre } from '../../../model/media/metadata';
import { NONE } from '../../../model/media/none';
import { SharedValues } from '../../core/SharedValues';

/** By their names. */
const genres = new SharedValues<readonly Genre[]>();

/** Of a programme in the guide. */
export function programmeMetadata(json: Fields): BaseMetadata {
  return Object.assign(peopleAndGenres(json), {
    shortSynopsis: textOf(json.shortDesc),
    productionYear: numberOf(json.yearOfRelease, -1),
    // A day, which is the same one everywhere.
    originalAirDate: dateOf(`${textOf(json.origAirDate)}T00:00:00Z`),
    duration: numberOf(json.duration) * SECONDS_IN_MINUTE,
  });
}

/** Of a film or an episode that is there to be chosen. */
export function titleMetadata(json: Fields): BaseMetadata {
  return Object.assign(peopleAndGenres(json), {
    shortSynopsis: textOf(json.shortDesc),
    longSynopsis: textOf(json.longDesc),
    productionYear: numberOf(json.year, -1),
    duration: Math.max(numberOf(json.duration), 0),
  });
}

/** All that a series has of the title that stands for it. */
export function peopleAndGenres(json: Fields): BaseMetadata {
  const metadata = new BaseMetadata();
  metadata.genres = genresOf(textsOf(json.genres));
  metadata.actors = creditsOf(json.actors);
  metadata.directors = creditsOf(json.directors);
  return metadata;
}

function genresOf(names: readonly string[]): readonly Genre[] {
  if (names.length === 0) return NONE;
  return genres.get(names.join('\n'), () =>
    [...names].sort((a, b) => a.toLowerCase().localeCompare(b.toLowerCase())).map((name) => new Genre(name, name)),
  );
}

function creditsOf(names: unknown): readonly Credits[] {
  const credits = textsOf(names).map((name) => new Credits(name, ''));
  return credits.length > 0 ? credits : NONE;
}
