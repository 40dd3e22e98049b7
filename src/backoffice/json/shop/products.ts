import { unique } from '../../../core/lists';
import { Log } from '../../../core/log';
import type { Pages } from '../../../core/pages';
import { createEmptyAsyncIterator, defaultPageSize } from '../../../core/pages';
import type { ProductObject } from '../../../model/commerce/ProductObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import { adapterContext } from '../../core/AdapterContext';
import * as shop from '../requests/shop';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';
import { assetPricesFromJson, productFromJson, productsFromJson, setAssetPrices } from './mappers/ProductMapper';

const TAG = 'Vrx8Products';

/**
 * By the time of the answer the account's payment methods are known, by which records judge the offers. Never rejects:
 * a title is better shown without its prices than not at all.
 */
export async function getTitleProducts(adapter: Vrx8CatalogAdapter, assetId: string): Promise<ProductObject[]> {
  try {
    const [products] = await Promise.all([
      fetchProductsWithOffers(adapter, assetId),
      adapterContext.payment.waitForMethods(),
    ]);
    return products;
  } catch (error) {
    Log.error(TAG, 'Error getting products with offers by id', error);
    return [];
  }
}

export async function getProductById({ vrx8Requester }: Vrx8CatalogAdapter, productId: string): Promise<ProductObject> {
  return productFromJson(await vrx8Requester.sendRequest(shop.getProductById(productId)));
}

export async function getProductContents(adapter: Vrx8CatalogAdapter, productId: string): Promise<Pages<MediaObject>> {
  return openProductContents(adapter, await adapter.getProductById(productId), defaultPageSize);
}

export function openProductContents(
  adapter: Vrx8CatalogAdapter,
  { id, filterId }: ProductObject,
  pageSize: number,
): Pages<MediaObject> {
  if (filterId) {
    const filter = { value: filterId, isPersonal: false, isSpecial: false, cacheTimeInMinutes: 0 };
    return adapter.getContent([filter], { pageSize });
  }
  Log.warn(TAG, 'Unable to get product contents - filterId is missing', id);
  return createEmptyAsyncIterator();
}

async function fetchProductsWithOffers(
  { vrx8Requester }: Vrx8CatalogAdapter,
  assetId: string,
): Promise<ProductObject[]> {
  const prices = assetPricesFromJson(await vrx8Requester.sendRequest(shop.getProductsWithOffersById(assetId)));
  if (prices.length === 0) return [];
  const ids = unique(prices.map(({ productId }) => productId));
  const products = productsFromJson(await vrx8Requester.sendRequest(shop.getProducts(ids)));
  setAssetPrices(products, prices);
  return products;
}
