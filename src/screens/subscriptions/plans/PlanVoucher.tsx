import { useEffect, useRef, useState } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { describeVoucher, getVoucherApplicationErrorMessage } from '../../../i18n/wording/vouchers';
import type { PlansOnOffer } from '../../../model/commerce/planChoice';
import { findProductVoucherInfo } from '../../../model/commerce/vouchers/appliedVouchers';
import { VoucherType } from '../../../model/commerce/vouchers/voucherTypes';
import { isBigScreen, isPhone } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useDateFormatter } from '../../../ui/foundation/mwHooks/useDateFormat';
import { size } from '../../../ui/foundation/scales';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { FocusParent } from '../../../ui/kit/focus/FocusParent';
import type { TextInputHandle } from '../../../ui/kit/textInput/textInputProps';
import { VoucherField, VoucherLines } from '../vouchers/VoucherField';
import type { PlanVoucherCode } from './usePlanSelection';

interface Props {
  readonly voucher: PlanVoucherCode;
  readonly offered: PlansOnOffer;
  /** By how much is said where the change is described. */
  readonly isDiscountedOnce?: boolean;
}

const { inputs, margins } = dimensions;

const styles = createStyles({
  voucher: {
    width: '100%',
    maxWidth: inputs.width.settings,
    alignSelf: 'center',
    marginTop: size(margins.medium, margins.large),
  },
  entry: { flexDirection: isPhone ? 'column' : 'row', alignItems: isPhone ? 'stretch' : 'center' },
  field: isPhone ? { marginBottom: margins.medium } : { flex: 1, marginEnd: margins.medium },
});

/** For a code that makes plans cheaper, or is one. */
export function PlanVoucher({ voucher, offered: { selected, currency, vouchers }, isDiscountedOnce }: Props) {
  const { t } = useTranslation();
  const { formatDate } = useDateFormatter();
  const { code, isBusy, applied, error, edit, submit, apply } = voucher;
  const [entry, setEntry] = useState<'closed' | 'opened' | 'kept' | 'removed'>(code ? 'kept' : 'closed');
  const field = useRef<TextInputHandle>(null);
  useEffect(() => {
    // The button that had the focus has made way for it.
    if (entry === 'opened' && isBigScreen) field.current?.forceFocus();
  }, [entry]);
  const view = useRef<HTMLElement>(null);
  useEffect(() => {
    // The plans may have become higher, and what the code does stands below them.
    if (applied || error) view.current?.scrollIntoView({ block: 'nearest' });
  }, [applied, error]);
  if (entry === 'closed' || entry === 'removed') {
    return (
      <View style={styles.voucher}>
        <ZorvanButton
          hasTvPreferredFocus={entry === 'removed'}
          testID="button_voucher"
          text={t('payments.vouchers.redeemCode')}
          onPress={() => setEntry('opened')}
        />
      </View>
    );
  }
  const remove = () => {
    edit('');
    setEntry('removed');
  };
  return (
    <View ref={view} style={styles.voucher}>
      <FocusParent enterStrategy="byPriority" style={styles.entry}>
        <View style={styles.field}>
          <VoucherField
            ref={field}
            initialValue={code}
            disabled={isBusy || applied !== undefined}
            success={applied !== undefined}
            validationError={error !== undefined}
            onChangeText={edit}
            onSubmitEditing={() => {
              if (code.trim()) void submit(apply);
            }}
          />
        </View>
        <ZorvanButton
          testID="button_apply_voucher"
          text={t(applied ? 'payments.vouchers.remove' : 'voucherRedemption.buttons.activate')}
          disabled={!code.trim()}
          loading={isBusy}
          onPress={applied ? remove : () => void submit(apply)}
        />
      </FocusParent>
      <VoucherLines lines={getLines()} />
    </View>
  );

  function getLines(): string[] {
    if (error) return [getVoucherApplicationErrorMessage(error, t)];
    if (!applied) return [];
    const use = findProductVoucherInfo(vouchers, selected?.id, currency);
    if (use && !isDiscountedOnce) return describeVoucher(use, formatDate, t);
    return [t(`payments.vouchers.${applied.type === VoucherType.Gift ? 'giftCodeActivated' : 'promoCodeActivated'}`)];
  }
}
