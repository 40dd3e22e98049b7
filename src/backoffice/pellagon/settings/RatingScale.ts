import type { Fields } from '../../../core/lenient';
import { idOf, numberOf, recordsOf, textOf } from '../../../core/lenient';
import { Log } from '../../../core/log';
import { NONE } from '../../../model/media/none';
import { PCRatingConfiguration } from '../../../model/parental/PCRatingConfiguration';
import type { PCRating } from '../../../model/parental/ratings';
import { SharedValues } from '../../core/SharedValues';
import { UNRATED } from '../protocol/vocabulary';

const TAG = 'RatingsMapper';

const AUTHORITY = 'PELLAGON';

/** Until the scale is known, everything has this rating, and so is forbidden wherever there is a limit. */
const UNKNOWN_LABEL = 'NR';

/** Without a rating below that one, no limit could forbid it. Nothing has these ids. */
const UNKNOWN_SCALE = [
  ['', 'All'],
  ['', UNKNOWN_LABEL],
] as const;

/** Neighbours on the scale, which a viewer allows together. */
export interface RatingGroup {
  /** Positions on the scale as it is sent. Both are included. */
  readonly first: number;
  readonly last: number;
  /** Empty: it is called like its ratings. */
  readonly name: string;
}

/** None at all if one of them can't be read: the others would leave gaps. */
export function ratingGroupsFromJson(json: unknown): readonly RatingGroup[] {
  if (json === undefined) return NONE;
  const groups = recordsOf(json).map(({ startRatingIndex, endRatingIndex, groupName }) => ({
    first: numberOf(startRatingIndex, -1),
    last: numberOf(endRatingIndex, -1),
    name: textOf(groupName),
  }));
  const isReadable = ({ first, last }: RatingGroup) => 0 <= first && first <= last;
  if (Array.isArray(json) && groups.length === json.length && groups.every(isReadable)) return groups;
  Log.error(TAG, 'The groups of ratings can not be read', json);
  return NONE;
}

/** The operator's ratings, from the lowest to the highest. A viewer chooses among groups of them. */
export class RatingScale {
  readonly system: PCRatingConfiguration;
  private readonly labels: ReadonlyMap<string, string>;
  private readonly highest: string;
  /** Thousands of programmes share them. */
  private readonly ratings = new SharedValues<readonly PCRating[]>();

  constructor(
    ratings: readonly (readonly [id: string, label: string])[] = UNKNOWN_SCALE,
    groups: readonly RatingGroup[] = [],
  ) {
    this.labels = new Map(ratings);
    const labels = ratings.map(([, label]) => label);
    this.highest = labels[labels.length - 1] || UNKNOWN_LABEL;
    const choices = fillGaps(groups, labels);
    this.system = new PCRatingConfiguration({ authority: AUTHORITY, ratings: choices.map(({ name }) => name) });
    this.system.blockedRatingsMap = new Map(choices.map(({ name, last }) => [name, labels.slice(last + 1)]));
    this.system.allowedRatingsMap = new Map(choices.map(({ name, last }) => [name, labels.slice(0, last + 1)]));
  }

  /** What nobody has rated has none. A rating that the scale lacks counts as the highest. */
  ratingsOf({ rating }: Fields): readonly PCRating[] {
    const id = idOf(rating);
    if (!id || id === UNRATED) return NONE;
    return this.ratings.get(id, () => {
      const value = this.labels.get(id) ?? this.highest;
      return [{ authority: AUTHORITY, value, minimumAge: -1, advisories: NONE }];
    });
  }
}

/** Nothing from a list without any, or in the wrong order. */
export function ratingScaleFromJson(json: unknown, groups: readonly RatingGroup[]): RatingScale | undefined {
  const ratings = recordsOf(json).flatMap((entry) =>
    Object.entries(entry).map(([id, label]) => [id, idOf(label) || id] as const),
  );
  const unratedAt = ratings.findIndex(([id]) => id === UNRATED);
  if (unratedAt > 0) {
    Log.error(TAG, 'What is not rated must come first on the scale', ratings);
    return undefined;
  }
  if (unratedAt < 0) return ratings.length > 0 ? new RatingScale(ratings, groups) : undefined;
  const shift = (position: number) => Math.max(position - 1, 0);
  const shifted = groups.map(({ first, last, name }) => ({ first: shift(first), last: shift(last), name }));
  return ratings.length > 1 ? new RatingScale(ratings.slice(1), shifted) : undefined;
}

/** A rating that belongs to no group is one by itself. */
function fillGaps(groups: readonly RatingGroup[], labels: readonly string[]): readonly RatingGroup[] {
  const alone = (from: number, to: number) =>
    labels.slice(from, to).map((name, index) => ({ name, first: from + index, last: from + index }));
  const outside = groups.find(({ last }) => last >= labels.length);
  if (outside) {
    Log.error(TAG, `The group ${outside.name} reaches beyond the scale: ${outside.first}-${outside.last}`);
    return alone(0, labels.length);
  }
  const choices: RatingGroup[] = [];
  let next = 0;
  for (const { first, last, name } of groups) {
    choices.push(...alone(next, first), { first, last, name: name || labels.slice(first, last + 1).join(', ') });
    next = last + 1;
  }
  return [...choices, ...alone(next, labels.length)];
}
