import { useTranslation } from '../../../i18n/useTranslation';
import { describePlanPrice } from '../../../i18n/wording/purchaseTerms';
import { describeVoucher } from '../../../i18n/wording/vouchers';
import type { ChosenPlan, PlanPayment } from '../../../model/commerce/planChoice';
import { findProductVoucherInfo } from '../../../model/commerce/vouchers/appliedVouchers';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useDateFormatter } from '../../../ui/foundation/mwHooks/useDateFormat';
import { size } from '../../../ui/foundation/scales';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { getPlanTileSize, PlanTile } from '../plans/PlanTile';
import { VoucherField, VoucherLines } from '../vouchers/VoucherField';

interface Props {
  readonly choice: ChosenPlan;
  /** Another one may have another price, and another code. */
  readonly payment: PlanPayment;
}

const { inputs, margins } = dimensions;

/** Of the ring that only a tile to choose from has. The rest of the popup needs the room. */
const RING_HEIGHT = size(64, 45);

const stylesUpdater = new LaterStylesUpdater(({ focusableTextInput, popup }) => ({
  successColor: focusableTextInput.border.success,
  ...createStyles({
    plan: { maxWidth: '100%', alignSelf: 'center' },
    code: { width: '100%', maxWidth: inputs.width.settings, alignSelf: 'center' },
    price: { color: popup.text, textAlign: 'center', marginVertical: margins.small },
  }),
}));

/** What is about to be paid, and how it goes on. */
export function PlanInPopup({ choice, payment }: Props) {
  const { t } = useTranslation();
  const { formatDate } = useDateFormatter();
  const styles = useStyles(stylesUpdater);
  const { product, currency, vouchers } = choice;
  const voucher = findProductVoucherInfo(vouchers, product.id, payment.offer.currency, payment.method.id);
  const { width, height } = getPlanTileSize([product], currency, vouchers, payment);
  return (
    <>
      <View style={[styles.plan, { width, height: height - RING_HEIGHT }]}>
        <PlanTile plan={product} currency={currency} vouchers={vouchers} payment={payment} />
      </View>
      {voucher && (
        <View style={styles.code}>
          <VoucherField key={voucher.code} initialValue={voucher.code} disabled success />
          {isBigScreen && (
            <VoucherLines lines={[t('payments.vouchers.promoCodeActivated')]} color={styles.successColor} />
          )}
          <VoucherLines lines={describeVoucher(voucher, formatDate, t)} />
        </View>
      )}
      <ZorvanText textType={TextType.Callout} style={styles.price}>
        {describePlanPrice(t, choice, payment)}
      </ZorvanText>
    </>
  );
}
