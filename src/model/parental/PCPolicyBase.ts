import { EventEmitter } from '../../core/EventEmitter';
import type { PCRatingConfiguration } from './PCRatingConfiguration';
import type { PCChange, PCPolicyEvent } from './pcChange';
import type { ParentalProfile, PCRating, PCType } from './ratings';

/** Weighs ratings only. Whether parental control applies at all, each media record decides. */
export abstract class PCPolicyBase extends EventEmitter<{ [PCPolicyEvent.Updated]: [change: PCChange] }> {
  abstract readonly type: PCType;
  /** The rating systems in force. */
  supportedRatingConfigurations: readonly PCRatingConfiguration[] = [];

  initialize(): void {}

  uninitialize(): void {}

  abstract isBlocked(profile: ParentalProfile, ratings: readonly PCRating[]): boolean;

  findRatingConfiguration(rating: PCRating): PCRatingConfiguration | undefined {
    return this.supportedRatingConfigurations.find(({ authority }) => authority === rating.authority);
  }
}
