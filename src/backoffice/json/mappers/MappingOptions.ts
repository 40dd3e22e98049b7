import type { SportEventType, TitleType } from '../../../model/media/mediaTypes';
import type { Product } from '../../../model/media/Product';
import type { AssetAccess } from './AccessMapper';

/** What the caller knows of a title or a game beyond its asset. */
export interface MappingOptions {
  readonly titleType?: TitleType;
  readonly sportEventType?: SportEventType;
  readonly isFirstEpisodeOfSeason?: boolean;
  /** Absent in lists: they don't tell whether the viewer may play a title. */
  readonly assetAccess?: AssetAccess;
  /** Those that sell it. */
  readonly products?: readonly Product[];
}
