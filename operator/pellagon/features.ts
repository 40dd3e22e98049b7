/*
 * Decides by a single account flag what a household may use: a basic account has no feature, any
 * other has them all. requireFeature checks against that same list and throws a Forbidden refusal
 * for what isn't in it.
 */
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { QdxFeature } from '../../src/backoffice/pellagon/protocol/vocabulary';
import type { Household } from '../household/Household';
import { Refusal } from '../server/jsonReply';

/** What the household has beyond live television and films. */
export function featuresOf({ account }: Household): readonly QdxFeature[] {
  return account.isBasic ? [] : Object.values(QdxFeature);
}

export function requireFeature(household: Household, feature: QdxFeature): void {
  if (!featuresOf(household).includes(feature)) throw new Refusal(HttpStatus.Forbidden, `Not subscribed to ${feature}`);
}
