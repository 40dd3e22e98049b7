import { useTranslation } from '../../../i18n/useTranslation';
import { formatCurrency } from '../../../i18n/wording/prices';
import {
  formatDiscountDuration,
  formatPriceOfPeriod,
  formatReturnPolicy,
  formatSubscriptionDuration,
} from '../../../i18n/wording/purchaseTerms';
import { getFormattedVoucherDiscount } from '../../../i18n/wording/vouchers';
import type { ProductObject } from '../../../model/commerce/ProductObject';
import { getUserSubscriptionOffer } from '../../../model/commerce/planOffers';
import type { SubscriptionFacts } from '../../../model/commerce/subscriptionFacts';
import {
  findProductVoucherInfo,
  isDiscountVoucherDetails,
  isGiftVoucherDetails,
} from '../../../model/commerce/vouchers/appliedVouchers';
import { getVoucherDiscountEndDate } from '../../../model/commerce/vouchers/discountEnd';
import type { VoucherInfo } from '../../../model/commerce/vouchers/voucherTypes';
import { modelContext } from '../../../model/ModelContext';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { box, size } from '../../../ui/foundation/scales';
import { TextType } from '../../../ui/foundation/text/TextType';
import { getTextColorOn } from '../../../ui/foundation/theme/color';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { RadioButton } from '../../../ui/kit/controls/RadioButton';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { StatusBadge } from '../../orders/StatusLabel';
import { choiceTileStylesUpdater } from '../../payment/choiceTileStyles';
import { SubscriptionStatusBadge } from './SubscriptionStatusBadge';

interface Props {
  readonly plan: ProductObject;
  readonly currency: string;
  readonly vouchers?: readonly VoucherInfo[];
  /** Absent where there is nothing to choose. */
  readonly isSelected?: boolean;
  /** Of a plan that the viewer has. */
  readonly status?: SubscriptionFacts['status'];
  /** The voucher lowers only what is due at once. */
  readonly isDiscountedOnce?: boolean;
}

const { margins, opacity } = dimensions;

export const PLAN_TILE_SIZE = box(size(360, 240), size(400, 250));

const TALL_TILE_SIZE = box(size(360, 240), size(500, 310));

/** All tiles of a list are as high as the one that has most to say. */
export function getPlanTileSize(plans: readonly ProductObject[], currency: string, vouchers?: readonly VoucherInfo[]) {
  const hasMore = plans.some((plan) => {
    const { offer, lostAmount } = findPrice(plan, currency, vouchers);
    return Boolean(offer?.returnPolicy || lostAmount);
  });
  return hasMore ? TALL_TILE_SIZE : PLAN_TILE_SIZE;
}

function findPrice(plan: ProductObject, currency: string, vouchers: readonly VoucherInfo[] | undefined) {
  const offer = getUserSubscriptionOffer(plan, currency);
  const voucher = offer && findProductVoucherInfo(vouchers, plan.id, offer.currency)?.details;
  const lostAmount = isDiscountVoucherDetails(voucher) ? Math.abs(voucher.lostAmount) : 0;
  // Only a store is known to charge it. A back office may still take the whole price.
  const firstPrice = plan.externalId && !voucher ? offer?.discount?.price : undefined;
  return { offer, voucher, lostAmount, firstPrice };
}

const discountLookUpdater = new LaterStylesUpdater(({ subscription: { discount } }) => ({
  color: discount.background,
  textColor: getTextColorOn(discount.background),
}));

const stylesUpdater = new LaterStylesUpdater(({ popup }) =>
  createStyles({
    badges: { flexDirection: 'row', justifyContent: 'center' },
    discount: { direction: 'ltr', marginHorizontal: margins.small },
    price: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', alignItems: 'baseline' },
    priceText: { color: popup.text },
    before: { color: popup.text, opacity: opacity.medium, textDecorationLine: 'line-through' },
  }),
);

/** What one plan costs, and for how long. */
export function PlanTile({ plan, currency, vouchers, isSelected, status, isDiscountedOnce }: Props) {
  const { t } = useTranslation();
  const styles = { ...useStyles(choiceTileStylesUpdater), ...useStyles(stylesUpdater) };
  const discountLook = useStyles(discountLookUpdater);
  const { price, before, discount, period, note, conditions = [] } = describe();
  const hasBadges = Boolean(status || discount);
  return (
    <View style={styles.tile}>
      <ZorvanText textType={TextType.SubscriptionTileTitle} numberOfLines={2} style={styles.text}>
        {plan.name}
      </ZorvanText>
      {hasBadges && (
        <View style={styles.badges}>
          {discount && (
            <View style={styles.discount}>
              <StatusBadge text={discount} {...discountLook} />
            </View>
          )}
          {status && <SubscriptionStatusBadge status={status} />}
        </View>
      )}
      <ZorvanText textType={TextType.SubscriptionTileDescription} numberOfLines={hasBadges ? 2 : 3} style={styles.text}>
        {plan.description}
      </ZorvanText>
      <View>
        {before && (
          <ZorvanText textType={TextType.SubscriptionPricePeriod} style={[styles.text, styles.before]}>
            {before}
          </ZorvanText>
        )}
        <View style={styles.price}>
          <ZorvanText textType={TextType.SubscriptionPrice} style={styles.priceText}>
            {price}
          </ZorvanText>
          {period && (
            <ZorvanText textType={TextType.SubscriptionPricePeriod} style={styles.priceText}>
              {`\u00a0/ ${period}`}
            </ZorvanText>
          )}
        </View>
        {note && (
          <ZorvanText textType={TextType.SubscriptionDiscountInfo} numberOfLines={2} style={styles.text}>
            {note}
          </ZorvanText>
        )}
        {conditions.map(
          (condition) =>
            condition && (
              <ZorvanText
                key={condition}
                textType={TextType.SubscriptionReturnPolicy}
                numberOfLines={2}
                style={styles.text}
              >
                {condition}
              </ZorvanText>
            ),
        )}
      </View>
      {isSelected !== undefined && <RadioButton selected={isSelected} />}
    </View>
  );

  function describe() {
    const { offer, voucher, lostAmount, firstPrice } = findPrice(plan, currency, vouchers);
    const isGift = isGiftVoucherDetails(voucher);
    const { billingPeriod = '' } = plan;
    const ending = plan.nonRecurring && t('subscription.planOptionLabel.nonRecurring');
    if (!offer) return {};
    if (offer.isFree() && !isGift) return { price: t('subscription.tile.free'), note: ending };
    const discountEnd =
      voucher && getVoucherDiscountEndDate({ voucher, billingPeriod, date: new Date(modelContext.nowMs()) });
    const regularPrice = formatPriceOfPeriod(t, { amount: offer.price, currency: offer.currency }, billingPeriod);
    const thenRegular = t('subscription.tile.thenPrice', { price: regularPrice });
    // It may be for another time than the plan's period.
    if (firstPrice !== undefined) return { price: formatCurrency(firstPrice, offer.currency), note: thenRegular };
    const discountNote = isDiscountedOnce ? thenRegular : discountEnd && formatDiscountDuration(t, discountEnd);
    const notes = [ending, voucher && discountNote];
    return {
      price: formatCurrency(voucher ? voucher.amount : offer.price, offer.currency),
      before: voucher && formatCurrency(offer.price, offer.currency),
      discount: isDiscountVoucherDetails(voucher) && getFormattedVoucherDiscount(voucher),
      period: formatSubscriptionDuration(billingPeriod, t),
      note: notes.filter(Boolean).join(' · '),
      conditions: [
        lostAmount > 0 &&
          t('subscription.voucher.lostAmountWarning', { lostAmount: formatCurrency(lostAmount, offer.currency) }),
        formatReturnPolicy(t, offer),
      ],
    };
  }
}
