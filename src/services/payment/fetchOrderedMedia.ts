import { mw } from '../../core/mw';
import type { OrderListItem } from '../../model/commerce/OrderObject';
import type { MediaObject } from '../../model/media/MediaObject';

/** All that can be watched for an order. A plan opens the channels and much else, which is no list. */
export async function fetchOrderedMedia({ productId, mediaId, order }: OrderListItem): Promise<MediaObject[]> {
  if (mediaId) return [await mw.catalog.getAssetById(mediaId)];
  return order?.userSubscriptionId ? [] : mw.catalog.getProductContents(productId);
}
