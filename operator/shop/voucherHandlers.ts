import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { VoucherApplyErrors } from '../../src/backoffice/transport/protocol/errorCodes';
import type { BackOfficeHandlers } from '../backOffice/call';
import { refuseIfAway } from '../backOffice/call';
import { Refusal } from '../server/jsonReply';
import { jsonBodyOf, requireText } from '../server/request';

/** The codes that unlock something to watch, each once for an account. */
const PRODUCT_CODES: ReadonlyMap<string, number> = new Map([
  ['FILM', 102],
  ['PACKAGE', 121],
]);

export const voucherHandlers = {
  redeemVoucher(call) {
    const { request, household, shop, nowMs } = call;
    refuseIfAway(call);
    const code = requireText(jsonBodyOf(request).voucherCode, 'voucherCode').toUpperCase();
    const product = shop.findProduct(PRODUCT_CODES.get(code) ?? 0);
    const isSpent = household.redeemedVouchers.has(code);
    // Clients take a list of errors for one of refused fields.
    const details = { errors: undefined };
    if (!product || isSpent) {
      throw new Refusal(HttpStatus.UnprocessableEntity, isSpent ? 'Spent' : 'Unknown', undefined, details);
    }
    household.redeemedVouchers.add(code);
    household.addOrder({ product, paymentMethodId: 'voucher', amount: 0, createdMs: nowMs }, 'DELIVERED');
    return { productId: product.id, assetUid: product.assetIds.length === 1 ? product.assetIds[0] : undefined };
  },

  getVoucher: (_, { code }) => refuseVoucher(code),

  getVoucherDetails: ({ request }) => refuseVoucher(requireText(jsonBodyOf(request).code, 'code')),
} satisfies Partial<BackOfficeHandlers>;

/** Each refusal has a code of its own name. */
function refuseVoucher(code: string): never {
  const reason = Object.values(VoucherApplyErrors).find((known) => known.toUpperCase() === code.toUpperCase());
  const { VoucherNotFound } = VoucherApplyErrors;
  throw new Refusal(HttpStatus.BadRequest, 'The voucher can’t be used', reason ?? VoucherNotFound);
}
