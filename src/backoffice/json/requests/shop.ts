import type { QueryParams } from '../../../core/url';
import type { HeaderMap, JsonRequest } from '../../core/http/JsonRequest';
import { onlyOnce, requestTo, secretPathTo, withBody, withSecretBody } from '../../core/http/JsonRequest';
import { ShopEndpoints } from '../protocol/shopEndpoints';

/** The prices at which a title can be had, each with its product. */
export function getProductsWithOffersById(assetId: string): JsonRequest {
  return requestTo(ShopEndpoints.getProductsWithOffersById, { assetId });
}

export function getProducts(ids: readonly string[]): JsonRequest {
  return { ...requestTo(ShopEndpoints.getProducts, {}), queryParams: { ids: ids.join(',') } };
}

export function getExternalSubscriptionIds(salesChannel: string): JsonRequest {
  return { ...requestTo(ShopEndpoints.getExternalSubscriptionIds, {}), queryParams: { salesChannel } };
}

export function getProductById(productId: string): JsonRequest {
  return requestTo(ShopEndpoints.getProductById, { productId });
}

/** `page` counts from 1. */
export function getOrders(query: QueryParams): JsonRequest {
  return { ...requestTo(ShopEndpoints.getOrders, {}), queryParams: query };
}

/** `page` counts from 1. */
export function getOwned(query: QueryParams): JsonRequest {
  return { ...requestTo(ShopEndpoints.getOwned, {}), queryParams: query };
}

export function getOrderById(orderId: string): JsonRequest {
  return requestTo(ShopEndpoints.getOrderById, { orderId });
}

export function createOrder(order: object, additionalHeaders?: HeaderMap): JsonRequest {
  return { ...withBody(requestTo(ShopEndpoints.createOrder, {}), order), additionalHeaders, doNotRepeat: true };
}

/** Asks to deliver what the provider has taken the money for. */
export function startPaymentProcess(orderId: string): JsonRequest {
  return { ...requestTo(ShopEndpoints.startPaymentProcess, { orderId }), doNotRepeat: true };
}

export function cancelOrder(orderId: string): JsonRequest {
  return { ...requestTo(ShopEndpoints.cancelOrder, { orderId }), doNotRepeat: true };
}

export function getVoucher(code: string): JsonRequest {
  return secretPathTo(ShopEndpoints.getVoucher, { code });
}

/** What a price becomes with the voucher. Redeems nothing. */
export function getVoucherDetails(query: object): JsonRequest {
  return withSecretBody(requestTo(ShopEndpoints.getVoucherDetails, {}), query);
}

export function purchaseByVoucher(voucherCode: string, additionalHeaders?: HeaderMap): JsonRequest {
  return { ...onlyOnce(ShopEndpoints.redeemVoucher, { voucherCode }), additionalHeaders };
}

export function redeemUserSubscriptionVoucher(redemption: {
  readonly voucherCode: string;
  readonly userSubscriptionId: string;
}): JsonRequest {
  return onlyOnce(ShopEndpoints.redeemVoucher, redemption);
}
