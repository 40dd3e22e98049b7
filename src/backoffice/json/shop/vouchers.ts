import { readRecord } from '../../../core/wire';
import type { Voucher } from '../../../model/commerce/vouchers/Voucher';
import type { AppliedVoucherDetails, UserSubscriptionVoucher } from '../../../model/commerce/vouchers/voucherTypes';
import type { VoucherQuery } from '../../core/adapter/PaymentOperations';
import type { JsonRequest } from '../../core/http/JsonRequest';
import { handleVoucherErrors } from '../errors/paymentErrors';
import * as shop from '../requests/shop';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';
import { userSubscriptionVoucherFromJson } from './mappers/UserSubscriptionMapper';
import { voucherDetailsFromJson, voucherFromJson } from './mappers/VoucherMapper';

export function getVoucher(adapter: Vrx8CatalogAdapter, code: string): Promise<Voucher> {
  return ask(adapter, shop.getVoucher(code), (json) => voucherFromJson(code, json));
}

export function getVoucherDetails(adapter: Vrx8CatalogAdapter, query: VoucherQuery): Promise<AppliedVoucherDetails> {
  return ask(adapter, shop.getVoucherDetails(query), voucherDetailsFromJson);
}

/** Makes a running subscription cheaper. */
export function redeemUserSubscriptionVoucher(
  adapter: Vrx8CatalogAdapter,
  redemption: Parameters<typeof shop.redeemUserSubscriptionVoucher>[0],
): Promise<UserSubscriptionVoucher> {
  return ask(adapter, shop.redeemUserSubscriptionVoucher(redemption), (json) =>
    userSubscriptionVoucherFromJson(readRecord(json, 'redemption').record('voucher')),
  );
}

async function ask<Result>(
  { vrx8Requester }: Vrx8CatalogAdapter,
  request: JsonRequest,
  read: (json: unknown) => Result,
): Promise<Result> {
  return vrx8Requester.sendRequest(request).then(read).catch(handleVoucherErrors);
}
