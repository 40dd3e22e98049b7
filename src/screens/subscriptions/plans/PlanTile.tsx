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
import type { PlanPayment } from '../../../model/commerce/planChoice';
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
import { View } from '../../../ui/foundation/elements/View';
import { box, margins, radius, size } from '../../../ui/foundation/scales';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { RadioButton } from '../../../ui/kit/controls/RadioButton';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { STATUS_BADGE_HEIGHT } from '../../orders/StatusLabel';
import { choiceTileStylesUpdater } from '../../payment/choiceTileStyles';
import { DiscountLabel, NonRecurringPlanLabel, PLAN_LABEL_HEIGHT } from '../../payment/PlanLabel';
import { PriceLine } from './PriceLine';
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
  /** It is about to be paid like that, which decides the price. The card has the border of the focus then. */
  readonly payment?: PlanPayment;
}

/** Labels lie across the upper edge of the card, and the status across the lower one. */
const ROOM_ABOVE = PLAN_LABEL_HEIGHT / 2;
const ROOM_BELOW = STATUS_BADGE_HEIGHT / 2;

const tileOf = (width: number, cardHeight: number) => box(width, ROOM_ABOVE + cardHeight + ROOM_BELOW);

export const PLAN_TILE_SIZE = tileOf(size(360, 240), size(400, 250));

const TALL_TILE_SIZE = tileOf(size(360, 240), size(500, 310));

/** On a phone's side the price is in sight above the buttons. */
const LOW_TILE_SIZE = tileOf(340, 170);
const TALL_LOW_TILE_SIZE = tileOf(340, 230);

const edge = { position: 'absolute', left: 0, right: 0, flexDirection: 'row', justifyContent: 'center' } as const;

const stylesUpdater = new LaterStylesUpdater(({ popup }) =>
  createStyles({
    place: { width: '100%', height: '100%', paddingTop: ROOM_ABOVE, paddingBottom: ROOM_BELOW },
    // Clear of what lies across its edges.
    card: { paddingTop: ROOM_ABOVE + margins.xsmall, paddingBottom: ROOM_BELOW + margins.xsmall },
    labels: { ...edge, top: 0 },
    status: { ...edge, bottom: 0 },
    // Some states are only an outline, and the card's edge would run through their text.
    statusGround: { maxWidth: '100%', borderRadius: radius.xLarge, backgroundColor: popup.background },
    price: { justifyContent: 'center', textAlign: 'center' },
    // Takes the room that is left, so that the prices of neighbours stand in one line.
    description: { flexGrow: 1, width: '100%', justifyContent: 'center' },
    terms: { width: '100%' },
    aboveRing: { marginBottom: margins.xLarge },
  }),
);

/** All tiles of a list are as high as the one that has most to say. */
export function getPlanTileSize(
  plans: readonly ProductObject[],
  currency: string,
  vouchers?: readonly VoucherInfo[],
  payment?: PlanPayment,
  isLow = false,
) {
  const hasMore = plans.some((plan) => {
    const { offer, lostAmount } = findPrice(plan, currency, vouchers, payment);
    return Boolean(offer?.returnPolicy || lostAmount);
  });
  if (isLow) return hasMore ? TALL_LOW_TILE_SIZE : LOW_TILE_SIZE;
  return hasMore ? TALL_TILE_SIZE : PLAN_TILE_SIZE;
}

function findPrice(
  plan: ProductObject,
  currency: string,
  vouchers: readonly VoucherInfo[] | undefined,
  payment: PlanPayment | undefined,
) {
  const offer = payment?.offer ?? getUserSubscriptionOffer(plan, currency);
  const voucher = offer && findProductVoucherInfo(vouchers, plan.id, offer.currency, payment?.method.id)?.details;
  const lostAmount = isDiscountVoucherDetails(voucher) ? Math.abs(voucher.lostAmount) : 0;
  // Only a store is known to charge it. A back office may still take the whole price.
  const firstPrice = plan.externalId && !voucher ? offer?.discount?.price : undefined;
  return { offer, voucher, lostAmount, firstPrice };
}

/** What one plan costs, and for how long. */
export function PlanTile({ plan, currency, vouchers, isSelected, status, isDiscountedOnce, payment }: Props) {
  const { t } = useTranslation();
  const styles = { ...useStyles(choiceTileStylesUpdater), ...useStyles(stylesUpdater) };
  const { label, conditions = [], price, ...terms } = describe();
  return (
    <View style={styles.place}>
      <View style={[styles.tile, payment ? styles.paidTile : styles.planTile, styles.card]}>
        <ZorvanText textType={TextType.SubscriptionTileTitle} numberOfLines={2} style={styles.text}>
          {plan.name}
        </ZorvanText>
        <View style={styles.description}>
          <ZorvanText textType={TextType.SubscriptionTileDescription} numberOfLines={3} style={styles.text}>
            {plan.description}
          </ZorvanText>
        </View>
        <View style={[styles.terms, isSelected !== undefined && styles.aboveRing]}>
          {price && <PriceLine price={price} {...terms} style={styles.price} />}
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
      {(label || plan.nonRecurring) && (
        <View style={styles.labels}>
          {label && <DiscountLabel text={label} />}
          {plan.nonRecurring && <NonRecurringPlanLabel hasNeighbour={Boolean(label)} />}
        </View>
      )}
      {status && (
        <View style={styles.status}>
          <View style={styles.statusGround}>
            <SubscriptionStatusBadge status={status} />
          </View>
        </View>
      )}
    </View>
  );

  function describe() {
    const { offer, voucher, lostAmount, firstPrice } = findPrice(plan, currency, vouchers, payment);
    const isGift = isGiftVoucherDetails(voucher);
    const { billingPeriod = '' } = plan;
    if (!offer) return {};
    if (offer.isFree() && !isGift) return { price: t('subscription.tile.free') };
    const regularPrice = formatPriceOfPeriod(t, { amount: offer.price, currency: offer.currency }, billingPeriod);
    const thenRegular = t('subscription.tile.thenPrice', { price: regularPrice });
    // It may be for another time than the plan's period.
    if (firstPrice !== undefined) {
      return { price: formatCurrency(firstPrice, offer.currency), conditions: [thenRegular] };
    }
    const discountEnd =
      voucher &&
      !isDiscountedOnce &&
      getVoucherDiscountEndDate({ voucher, billingPeriod, date: new Date(modelContext.nowMs()) });
    return {
      price: formatCurrency(voucher ? voucher.amount : offer.price, offer.currency),
      before: voucher && formatCurrency(offer.price, offer.currency),
      period: formatSubscriptionDuration(billingPeriod, t),
      discount: discountEnd ? formatDiscountDuration(t, discountEnd) : undefined,
      label: isDiscountVoucherDetails(voucher) && getFormattedVoucherDiscount(voucher),
      conditions: [
        voucher && isDiscountedOnce && thenRegular,
        lostAmount > 0 &&
          t('subscription.voucher.lostAmountWarning', { lostAmount: formatCurrency(lostAmount, offer.currency) }),
        formatReturnPolicy(t, offer),
      ],
    };
  }
}
