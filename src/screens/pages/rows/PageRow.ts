import type { MediaObject } from '../../../model/media/MediaObject';
import type { AppNavigation } from '../../../ui/frame/navigation/useNavigation';
import type { Row } from '../../../ui/kit/rows/Row';
import type { Swimlane } from '../../browse/data/Swimlane';
import type { BannerItem } from '../banners/bannerItem';
import type { PageSwimlane } from '../stack/rowKinds';

export interface PageRow extends Row<BannerItem> {
  readonly swimlane: PageSwimlane;
}

export interface RowContext {
  readonly navigation: AppNavigation;
  onMediaPress(media: MediaObject, swimlane: Swimlane): void;
}
