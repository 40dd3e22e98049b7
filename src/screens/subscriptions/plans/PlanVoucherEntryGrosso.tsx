import { useEffect, useRef, useState } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';
import { FocusParent } from '../../../ui/kit/focus/FocusParent';
import type { TextInputHandle } from '../../../ui/kit/textInput/textInputProps';
import { VoucherField } from '../vouchers/VoucherField';
import type { PlanVoucherCode } from './usePlanSelection';

const styles = createStyles({
  entry: { flexDirection: 'row', alignItems: 'center' },
  field: { flex: 1, marginEnd: dimensions.margins.medium },
});

/** A button that makes way for the field. */
export function PlanVoucherEntryGrosso({ code, isBusy, applied, error, edit, submit, apply }: PlanVoucherCode) {
  const { t } = useTranslation();
  const [entry, setEntry] = useState<'closed' | 'opened' | 'kept' | 'removed'>(code ? 'kept' : 'closed');
  const field = useRef<TextInputHandle>(null);
  useEffect(() => {
    // The button that had the focus has made way for it.
    if (entry === 'opened') field.current?.forceFocus();
  }, [entry]);
  const isApplied = applied !== undefined;
  // A purchase that is refused for its code takes that back, too.
  useEffect(() => (isApplied ? () => setEntry('removed') : undefined), [isApplied]);
  if (entry === 'closed' || entry === 'removed') {
    return (
      <ZorvanButton
        hasTvPreferredFocus={entry === 'removed'}
        testID="button_voucher"
        text={t('payments.vouchers.redeemCode')}
        onPress={() => setEntry('opened')}
      />
    );
  }
  return (
    <FocusParent enterStrategy="byPriority" style={styles.entry}>
      <View style={styles.field}>
        <VoucherField
          ref={field}
          initialValue={code}
          disabled={isBusy || isApplied}
          success={isApplied}
          validationError={error !== undefined}
          onChangeText={edit}
          onSubmitEditing={() => {
            if (code.trim()) void submit(apply);
          }}
        />
      </View>
      <ZorvanButton
        testID="button_apply_voucher"
        text={t(isApplied ? 'payments.vouchers.remove' : 'voucherRedemption.buttons.activate')}
        theme={isApplied ? ZorvanButtonTheme.Destructive : ZorvanButtonTheme.Primary}
        disabled={!code.trim()}
        loading={isBusy}
        onPress={() => (isApplied ? edit('') : void submit(apply))}
      />
    </FocusParent>
  );
}
