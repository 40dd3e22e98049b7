import { UNRATED } from '../../src/backoffice/pellagon/protocol/vocabulary';
import type { Rating } from '../catalogue/assets';
import { RATING_AUTHORITY, RATINGS } from '../catalogue/assets';
import type { Language } from '../language';
import { text } from '../language';
import { isRecord } from '../server/request';

/** Under which the clients of this maker file all ratings. */
const AUTHORITY = 'PELLAGON';
const NOT_RATED = text('Not rated', 'לא דורג');

/** Two ratings that viewers choose as one. It has no name, so clients make one of theirs. */
export const RATING_GROUPS = [{ startRatingIndex: 1, endRatingIndex: 2, groupName: '' }];
const LOWEST_GROUP = [RATINGS[0], RATINGS[1]].join(', ');

/** The lowest first. */
export function ratingScale(language: Language): object[] {
  return [{ [UNRATED]: NOT_RATED[language] }, ...RATINGS.map((rating, index) => ({ [index]: rating }))];
}

/** Nobody has rated the news, and one film. All others have their place on the scale, as a number. */
export function ratingOf({ uid, genre, rating }: { uid: string; genre: string; rating: Rating }): string | number {
  const isUnrated = genre === 'news' || uid === 'film-long-title';
  return isUnrated ? UNRATED : RATINGS.indexOf(rating);
}

/** The highest that a profile may see, as the other back offices keep it, in the words of these clients. */
export function limitsToJson(limits: unknown): object {
  const limit = isRecord(limits) ? RATINGS.find((rating) => rating === limits[RATING_AUTHORITY]) : undefined;
  if (!limit) return {};
  return { [AUTHORITY]: RATINGS.indexOf(limit) < 2 ? LOWEST_GROUP : limit };
}

export function limitsFromJson(limits: unknown): object | undefined {
  const group = isRecord(limits) ? limits[AUTHORITY] : undefined;
  const limit = group === LOWEST_GROUP ? RATINGS[1] : RATINGS.find((rating) => rating === group);
  return limit && { [RATING_AUTHORITY]: limit };
}
