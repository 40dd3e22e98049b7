import type { ChannelObject } from './media/ChannelObject';
import type { MediaType } from './media/mediaTypes';
import type { PCRatingConfiguration } from './parental/PCRatingConfiguration';
import type { ParentalProfile } from './parental/ratings';
import type { PictureType } from './pictures/Picture';

export interface ModelConfiguration {
  readonly parentalControlPolicy: string | undefined;
  readonly supportedPCRatings: readonly PCRatingConfiguration[];
  readonly supportedPCAuthorities: readonly string[];
  getPictureTypes(mediaType: MediaType, pictureType: PictureType): readonly string[];
}

export interface ModelCatalog {
  getChannelById(channelId: string): ChannelObject | undefined;
  isChannelEntitled(channelId: string): boolean;
}

/**
 * What records know of the rest of the application. They ask at each check and keep nothing, and every tile checks at
 * every render: each member is a getter that answers from memory, in constant time.
 */
export interface ModelContext {
  readonly currentProfile: ParentalProfile | undefined;
  readonly configuration: ModelConfiguration;
  readonly catalog: ModelCatalog;
  nowMs(): number;
}

export let modelContext: ModelContext;

export function bindModelContext(context: ModelContext): void {
  modelContext = context;
}
