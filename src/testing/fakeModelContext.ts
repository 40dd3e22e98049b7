import type { ModelConfiguration, ModelContext } from '../model/ModelContext';
import { bindModelContext } from '../model/ModelContext';
import { PCPolicy } from '../model/parental/PCPolicy';
import { PCRatingConfiguration } from '../model/parental/PCRatingConfiguration';
import { PCType } from '../model/parental/ratings';

type Facts = Partial<Omit<ModelContext, 'configuration'>> & { readonly configuration?: Partial<ModelConfiguration> };

/** By default nobody is signed in, every channel is entitled, and the authority "Board" rates G, PG, R and X. */
export function bindFakeModelContext({ configuration, ...facts }: Facts = {}): void {
  PCPolicy.reset();
  bindModelContext({
    currentProfile: undefined,
    catalog: { getChannelById: () => undefined, isChannelEntitled: () => true },
    nowMs: () => Date.now(),
    ...facts,
    configuration: {
      parentalControlPolicy: PCType.RatingsBased,
      supportedPCAuthorities: ['Board'],
      supportedPCRatings: [
        new PCRatingConfiguration({ authority: 'Board', ratings: ['G', 'PG', 'R', 'X'], adultOnlyRatings: ['X'] }),
      ],
      getPictureTypes: (_, pictureType) => [pictureType],
      ...configuration,
    },
  });
}
