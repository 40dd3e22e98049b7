import { RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import { Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import type { Asset } from '../catalogue/assets';
import { RATING_AUTHORITY, RATINGS } from '../catalogue/assets';
import type { OperatorRequest } from '../server/request';
import { findHeader } from '../server/request';

/** A request may name the highest rating that it wants to hear of. A limit in another rating system is none. */
export function isWithinRatingLimit(asset: Asset, request: OperatorRequest): boolean {
  const header = findHeader(request, RequestHeadersKeys.XParentalRating);
  const limit = RATINGS.findIndex((rating) => header === `${RATING_AUTHORITY},${rating}`);
  const work = asset.type === Vrx8AssetType.EpgEvent ? asset.programme : asset;
  return limit < 0 || !('rating' in work) || RATINGS.indexOf(work.rating) <= limit;
}
