import { useEffect, useRef } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { describeVoucher, getVoucherApplicationErrorMessage } from '../../../i18n/wording/vouchers';
import type { PlansOnOffer } from '../../../model/commerce/planChoice';
import { findProductVoucherInfo } from '../../../model/commerce/vouchers/appliedVouchers';
import { VoucherType } from '../../../model/commerce/vouchers/voucherTypes';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useDateFormatter } from '../../../ui/foundation/mwHooks/useDateFormat';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { VoucherLines } from '../vouchers/VoucherField';
import { PlanVoucherEntryGrosso } from './PlanVoucherEntryGrosso';
import { PlanVoucherEntryPiccolo } from './PlanVoucherEntryPiccolo';
import type { PlanVoucherCode } from './usePlanSelection';

interface Props {
  readonly voucher: PlanVoucherCode;
  readonly offered: PlansOnOffer;
  /** By how much is said where the change is described. */
  readonly isDiscountedOnce?: boolean;
}

const { inputs, margins } = dimensions;

const PlanVoucherEntry = isBigScreen ? PlanVoucherEntryGrosso : PlanVoucherEntryPiccolo;

const styles = createStyles({
  voucher: {
    width: '100%',
    maxWidth: inputs.width.settings,
    alignSelf: 'center',
    marginTop: margins.xLarge,
  },
});

const colorsUpdater = new LaterStylesUpdater(({ focusableTextInput, input }) => ({
  success: focusableTextInput.border.success,
  // The border's red is too dark to be read.
  refusal: input.required,
}));

/** For a code that makes plans cheaper, or is one. */
export function PlanVoucher({ voucher, offered: { selected, currency, vouchers }, isDiscountedOnce }: Props) {
  const { t } = useTranslation();
  const { formatDate } = useDateFormatter();
  const colors = useStyles(colorsUpdater);
  const { applied, error } = voucher;
  const view = useRef<HTMLElement>(null);
  useEffect(() => {
    // The plans may have become higher, and what the code does stands below them.
    if (applied || error) view.current?.scrollIntoView({ block: 'nearest' });
  }, [applied, error]);
  const use = applied && !isDiscountedOnce ? findProductVoucherInfo(vouchers, selected?.id, currency) : undefined;
  return (
    <View ref={view} style={styles.voucher}>
      <PlanVoucherEntry {...voucher} />
      {error ? (
        <VoucherLines lines={[getVoucherApplicationErrorMessage(error, t)]} color={colors.refusal} />
      ) : (
        applied && (
          <VoucherLines
            lines={[
              t(`payments.vouchers.${applied.type === VoucherType.Gift ? 'giftCodeActivated' : 'promoCodeActivated'}`),
            ]}
            color={colors.success}
          />
        )
      )}
      {use && !error && <VoucherLines lines={describeVoucher(use, formatDate, t)} />}
    </View>
  );
}
