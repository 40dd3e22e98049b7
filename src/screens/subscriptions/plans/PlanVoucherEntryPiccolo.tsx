import { useState } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { ButtonSize, ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';
import { Interactive } from '../../../ui/kit/Interactive';
import { Popup } from '../../../ui/kit/modal/Popup';
import { VoucherField } from '../vouchers/VoucherField';
import type { PlanVoucherCode } from './usePlanSelection';

const styles = createStyles({
  // The press is for what is around it.
  shown: { pointerEvents: 'none' },
  field: { width: '100%', maxWidth: dimensions.popup.width, marginBottom: dimensions.margins.large },
  button: { width: '100%', maxWidth: dimensions.popup.width },
});

/** The code is entered in a window. The page only shows one that has been tried. */
export function PlanVoucherEntryPiccolo({ code, isBusy, applied, error, edit, submit, apply }: PlanVoucherCode) {
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(false);
  const hasBeenTried = isBusy || applied !== undefined || error !== undefined;
  const outcome = { success: applied !== undefined, validationError: error !== undefined };
  const title = t(`payments.vouchers.${applied ? 'manage' : 'enter'}VoucherCode`);
  const open = () => setIsOpen(true);
  const close = () => {
    if (!isBusy) setIsOpen(false);
  };
  const tryCode = async () => {
    await submit(apply);
    setIsOpen(false);
  };
  const remove = () => {
    edit('');
    setIsOpen(false);
  };
  return (
    <>
      {hasBeenTried ? (
        <Interactive testID="button_voucher_code" accessibilityLabel={`${title} ${code}`} onPress={open}>
          <View style={styles.shown}>
            <VoucherField key={code} initialValue={code} disabled {...outcome} />
          </View>
        </Interactive>
      ) : (
        <ZorvanButton testID="button_voucher" text={t('payments.vouchers.redeemCode')} onPress={open} />
      )}
      <Popup visible={isOpen} title={title} actions={[]} dismissable={!isBusy} onModalClose={close}>
        <View style={styles.field}>
          <VoucherField
            initialValue={code}
            disabled={isBusy || applied !== undefined}
            {...outcome}
            onChangeText={edit}
            onSubmitEditing={() => {
              if (code.trim()) void tryCode();
            }}
          />
        </View>
        <ZorvanButton
          testID="button_apply_voucher"
          text={t(applied ? 'payments.vouchers.remove' : 'voucherRedemption.buttons.activate')}
          size={ButtonSize.L}
          theme={applied ? ZorvanButtonTheme.Destructive : ZorvanButtonTheme.Primary}
          disabled={!code.trim()}
          loading={isBusy}
          style={styles.button}
          onPress={applied ? remove : () => void tryCode()}
        />
      </Popup>
    </>
  );
}
