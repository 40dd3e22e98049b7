import type { Fields } from '../../../core/lenient';
import { fieldsOf, idOf, textOf, wholeNumberOf } from '../../../core/lenient';
import { compactMap, makeArray } from '../../../core/lists';
import { BaseMetadata, Credits, Genre } from '../../../model/media/metadata';
import { NONE } from '../../../model/media/none';
import { filterUnsupportedRatings, PCPolicy } from '../../../model/parental/PCPolicy';
import type { PCRating } from '../../../model/parental/ratings';
import { PCType } from '../../../model/parental/ratings';
import { Picture } from '../../../model/pictures/Picture';
import { SharedValues, shareText } from '../../core/SharedValues';
import { itemsOf } from './itemsOf';
import { amountOf } from './values';

// What titles, series, events and channels have in common.

const pictures = new SharedValues<Picture>();

export function metadataFromJson(json: Fields): BaseMetadata {
  const metadata = new BaseMetadata();
  metadata.shortSynopsis = shareText(textOf(json.ShortSynopsis));
  metadata.mediumSynopsis = shareText(textOf(json.MediumSynopsis));
  metadata.longSynopsis = shareText(textOf(json.LongSynopsis));
  const genres = itemsOf(json, 'Genres', 'Genre').map(({ type, Value }) => new Genre(textOf(type), textOf(Value)));
  if (genres.length > 0) metadata.genres = genres;
  metadata.actors = creditsOf(json, 'ActorsCharacters', 'Actors', 'Actor');
  metadata.directors = creditsOf(json, 'DirectorNames', 'Directors', 'Director');
  const productionYear = wholeNumberOf(json.ProductionDate);
  if (!Number.isNaN(productionYear)) metadata.productionYear = productionYear;
  const { ProductionLocation } = fieldsOf(json.ProductionLocations);
  metadata.productionLocation = makeArray(ProductionLocation).map(textOf).filter(Boolean).join(', ');
  metadata.sportsInfo = textOf(json.EpisodeName);
  return metadata;
}

export function picturesFromJson(json: Fields): readonly Picture[] {
  const own = compactMap(itemsOf(json, 'Pictures', 'Picture'), pictureFromJson);
  return own.length > 0 ? own : NONE;
}

export function ratingsFromJson(json: Fields): readonly PCRating[] {
  const ratings = compactMap(itemsOf(json, 'Ratings', 'Rating'), ratingFromJson);
  if (ratings.length === 0) return NONE;
  if (isRatingsBased()) return filterUnsupportedRatings(ratings);
  // Where only the age counts, the strictest does. Of equal ones, the last.
  return [ratings.reduce((strictest, rating) => (rating.minimumAge >= strictest.minimumAge ? rating : strictest))];
}

/** Nothing for one without an address, which would be chosen in place of a picture that can be shown. */
function pictureFromJson({ type, Value, resolution }: Fields): Picture | undefined {
  const url = textOf(Value);
  if (!url) return undefined;
  const purpose = textOf(type);
  return pictures.get(`${purpose} ${url}`, () => {
    const [width, height] = textOf(resolution).split('x').map(Number);
    return new Picture(purpose, url, width || 0, height || 0);
  });
}

const isRatingsBased = () => PCPolicy.getInstance().type === PCType.RatingsBased;

function ratingFromJson({ authority, inferredMinimumAge, value }: Fields): PCRating | undefined {
  // Limits that are ratings hold without an age too.
  const minimumAge = amountOf(inferredMinimumAge) ?? (isRatingsBased() ? -1 : undefined);
  const rating = { authority: textOf(authority), value: idOf(value) };
  if (!rating.authority || !rating.value || minimumAge === undefined) return undefined;
  return { ...rating, minimumAge, advisories: NONE };
}

/** With first names apart, or as texts such as "Curie, Marie". */
function creditsOf(json: Fields, structured: string, plain: string, person: string): readonly Credits[] {
  if (json[structured] !== undefined) {
    const [name = ''] = Object.keys(fieldsOf(json[structured]));
    return compactMap(itemsOf(json, structured, name), ({ givenName, familyName }) =>
      givenName || familyName ? new Credits(textOf(givenName), textOf(familyName)) : undefined,
    );
  }
  return compactMap(makeArray(fieldsOf(json[plain])[person]), (entry) => {
    const [familyName = '', givenName = ''] = (textOf(entry) || textOf(fieldsOf(entry).Value)).split(/\s*,\s*/);
    return familyName || givenName ? new Credits(givenName, familyName) : undefined;
  });
}
