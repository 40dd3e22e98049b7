import { mw } from '../../core/mw';
import type { Pages } from '../../core/pages';
import type { OrderListItem } from '../../model/commerce/OrderObject';
import type { MediaObject } from '../../model/media/MediaObject';

type Ordered = Pick<OrderListItem, 'productId' | 'mediaId' | 'isPackage' | 'order'>;

/** All that can be watched for an order, unless it is for a plan or a package. */
export async function* openOrderedMedia({ productId, mediaId, isPackage, order }: Ordered): Pages<MediaObject> {
  if (mediaId) return [await mw.catalog.getAssetById(mediaId)];
  if (isPackage || order?.userSubscriptionId) return [];
  return yield* await mw.catalog.getProductContents(productId);
}
