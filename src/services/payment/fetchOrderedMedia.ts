import { mw } from '../../core/mw';
import type { OrderListItem } from '../../model/commerce/OrderObject';
import type { MediaObject } from '../../model/media/MediaObject';

/** All that can be watched for an order, unless it is for a plan or a package. */
export async function fetchOrderedMedia(item: OrderListItem): Promise<MediaObject[]> {
  const { productId, mediaId, isPackage, order } = item;
  if (mediaId) return [await mw.catalog.getAssetById(mediaId)];
  return isPackage || order?.userSubscriptionId ? [] : mw.catalog.getProductContents(productId);
}
