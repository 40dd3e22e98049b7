import { compactMap, unique } from '../../core/lists';
import type { OfferObject } from './OfferObject';
import type { PaymentMethod } from './PaymentMethod';
import type { ProductObject } from './ProductObject';
import { getSupportedSubscriptionPlanOffers, isPaymentMethodSupportedByOffer } from './payableOffers';
import type { UserSubscriptionObject } from './UserSubscriptionObject';
import { findProductVoucherInfo, getGiftVoucherCode } from './vouchers/appliedVouchers';
import type { AppliedVoucher, VoucherInfo } from './vouchers/voucherTypes';
import { VoucherType } from './vouchers/voucherTypes';

/** What the viewer has pressed, which may not be on offer in another currency or with another voucher. */
export interface PlanWish {
  readonly productId?: string;
  readonly currency?: string;
  /** It is applied again. */
  readonly voucherCode?: string;
}

/** For another try. */
export function wishAgain({ productId, order, voucher }: UserSubscriptionObject): PlanWish {
  return { productId, currency: order.currency, voucherCode: voucher?.code };
}

export interface PlansOnOffer {
  /** More than one: the viewer can choose. */
  readonly currencies: readonly string[];
  readonly currency: string;
  readonly plans: readonly ProductObject[];
  /** Nothing where there are no plans. */
  readonly selected?: ProductObject;
  readonly vouchers?: readonly VoucherInfo[];
}

/** The plan that a subscription starts with. */
export interface ChosenPlan {
  readonly product: ProductObject;
  readonly currency: string;
  readonly vouchers?: readonly VoucherInfo[];
}

export interface PlanPayment {
  readonly method: PaymentMethod;
  readonly offer: OfferObject;
  /** What is charged first: the offer's, or less with the voucher. */
  readonly price: number;
  readonly voucherCode?: string;
}

export type SubscriptionStartWay =
  | { readonly kind: 'gift'; readonly code: string }
  | { readonly kind: 'free'; readonly offer: OfferObject }
  /** The current method comes first. */
  | { readonly kind: 'paid'; readonly payments: readonly [PlanPayment, ...PlanPayment[]] };

/** `payable` are those that the account can pay. What the viewer wants is chosen while it is there, else the first. */
export function getPlansOnOffer(
  payable: readonly ProductObject[],
  wish: PlanWish = {},
  applied?: AppliedVoucher,
): PlansOnOffer {
  const gift = applied?.type === VoucherType.Gift ? applied.voucher : undefined;
  const given = payable.filter(({ id }) => id === gift?.reference.referenceId);
  const all = given.length > 0 ? given : payable;
  const vouchers =
    applied?.type === VoucherType.Discount ? applied.vouchers : given.length > 0 && gift ? [gift] : undefined;

  const currencies = getCurrencies(all);
  const currency = currencies.find((offered) => offered === wish.currency) ?? currencies[0] ?? '';
  const plans = all.filter(({ offers }) => offers.some((offer) => offer.isCurrencySupported(currency)));
  const selected = plans.find(({ id }) => id === wish.productId) ?? plans[0];
  return { currencies, currency, plans, selected, vouchers };
}

/** Those in which something is to be paid. Where all is free, one is named all the same: an order wants it. */
function getCurrencies(plans: readonly ProductObject[]): string[] {
  const offers = plans.flatMap((plan) => plan.offers);
  const paid = compactMap(offers, (offer) => (offer.isFree() ? undefined : offer.currency));
  return paid.length > 0 ? unique(paid) : compactMap(offers, ({ currency }) => currency).slice(0, 1);
}

/** Nothing where no method of the account can pay the plan in that currency. */
export function findWayToStart(
  { product, currency, vouchers }: ChosenPlan,
  methods: readonly PaymentMethod[],
): SubscriptionStartWay | undefined {
  const code = getGiftVoucherCode(vouchers);
  if (code) return { kind: 'gift', code };
  const payable = getSupportedSubscriptionPlanOffers(product, methods);
  const offers = payable.filter((offer) => offer.isCurrencySupported(currency));
  const free = offers.find((offer) => offer.isFree());
  if (free) return { kind: 'free', offer: free };
  const [first, ...others] = compactMap(methods, (method): PlanPayment | undefined => {
    const offer = offers.find((candidate) => isPaymentMethodSupportedByOffer(product, candidate, method));
    const voucher = offer && findProductVoucherInfo(vouchers, product.id, offer.currency, method.id);
    return offer && { method, offer, price: voucher?.details.amount ?? offer.price, voucherCode: voucher?.code };
  });
  return first && { kind: 'paid', payments: [first, ...others] };
}
