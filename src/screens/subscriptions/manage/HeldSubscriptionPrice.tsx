import { useTranslation } from '../../../i18n/useTranslation';
import { formatCurrency } from '../../../i18n/wording/prices';
import {
  formatDiscountDuration,
  formatPriceOfPeriod,
  formatSubscriptionDuration,
} from '../../../i18n/wording/purchaseTerms';
import type { SubscriptionFacts } from '../../../model/commerce/subscriptionFacts';
import { useDateFormatter } from '../../../ui/foundation/mwHooks/useDateFormat';
import { TextType } from '../../../ui/foundation/text/TextType';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { PriceLine } from '../plans/PriceLine';

/** What a running subscription costs, and below it what it will cost later, if that is known. */
export function HeldSubscriptionPrice({ price }: { readonly price: NonNullable<SubscriptionFacts['price']> }) {
  const { t } = useTranslation();
  const { formatDate } = useDateFormatter();
  const { amount, currency, billingPeriod = '', discount = {} } = price;
  if (amount === 0) return <PriceLine price={t('subscription.tile.free')} />;
  const { discountedPrice = amount, discountedFrom, discountedUntil, laterPrice } = discount;
  // One that begins later still leaves the whole price to be charged.
  const charged = discountedFrom ? amount : discountedPrice;
  const describe = (later: number) => formatPriceOfPeriod(t, { amount: later, currency }, billingPeriod);
  const later = discountedFrom
    ? t('subscription.voucher.discountedFrom', { price: describe(discountedPrice), from: formatDate(discountedFrom) })
    : laterPrice && t('subscription.tile.thenPrice', { price: describe(laterPrice) });
  return (
    <>
      <PriceLine
        price={formatCurrency(charged, currency)}
        before={charged === amount ? undefined : formatCurrency(amount, currency)}
        period={formatSubscriptionDuration(billingPeriod, t)}
        discount={discountedFrom || !discountedUntil ? undefined : formatDiscountDuration(t, discountedUntil)}
      />
      {later && <ZorvanText textType={TextType.SubscriptionDescription}>{later}</ZorvanText>}
    </>
  );
}
