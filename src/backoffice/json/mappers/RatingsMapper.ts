import type { Fields } from '../../../core/lenient';
import { idOf, textOf, textsOf } from '../../../core/lenient';
import { NONE } from '../../../model/media/none';
import { filterUnsupportedRatings, PCPolicy } from '../../../model/parental/PCPolicy';
import type { PCRating } from '../../../model/parental/ratings';
import { PCType } from '../../../model/parental/ratings';
import { SharedLists, SharedValues } from '../../core/SharedValues';
import { mapEntries } from './assetParts';

/** As the back office gives them, by their text. Which of them count depends on the operator's settings. */
const given = new SharedValues<readonly PCRating[]>();
const counting = new SharedLists<PCRating>();

/** This back office's ratings name no age, so under the age-based policy an asset has none. */
export function pcRatingsFromJson(asset: Fields): readonly PCRating[] {
  const { parentalRatings: json } = asset;
  if (!json || PCPolicy.getInstance().type !== PCType.RatingsBased) return NONE;
  const ratings = given.get(JSON.stringify(json), () => mapEntries(json, pcRatingFromJson));
  return counting.share(filterUnsupportedRatings(ratings));
}

function pcRatingFromJson({ mediaAuthority, rating, advisories }: Fields): PCRating | undefined {
  const authority = textOf(mediaAuthority);
  // A rating that is an age may come as a number, and dropping it would unblock the asset.
  const value = idOf(rating);
  if (!authority || !value) return undefined;
  return { authority, value, minimumAge: -1, advisories: advisories ? textsOf(advisories) : NONE };
}
