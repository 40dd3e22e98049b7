import type { SportEventType, TitleType } from '../../../model/media/mediaTypes';
import type { Product } from '../../../model/media/Product';
import type { AssetAccess } from './AccessMapper';

/** What the adapter knows of an asset beyond its JSON. */
export interface MappingOptions {
  readonly titleType?: TitleType;
  readonly isFirstEpisodeOfSeason?: boolean;
  /** Absent in lists: they don't tell whether the viewer may play an asset. */
  readonly assetAccess?: AssetAccess;
  /** Those that sell it. */
  readonly products?: readonly Product[];
  readonly sportEventType?: SportEventType;
  /** Of a live event, as the back office last reported it. */
  readonly isLive?: boolean;
}
