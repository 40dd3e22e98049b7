import { useRef, useState } from 'react';
import { MWError } from '../../../core/errors';
import { Log } from '../../../core/log';
import { useTranslation } from '../../../i18n/useTranslation';
import type { VoucherUse } from '../../../i18n/wording/vouchers';
import { describeVoucher, getVoucherApplicationErrorMessage } from '../../../i18n/wording/vouchers';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useSafeAwait } from '../../../ui/foundation/hooks/useSafeAwait';
import { useDateFormatter } from '../../../ui/foundation/mwHooks/useDateFormat';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Popup } from '../../../ui/kit/modal/Popup';
import { popupReversedActions } from '../../../ui/kit/modal/PopupAction';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { FocusableTextInput } from '../../../ui/kit/textInput/FocusableTextInput';

interface Props {
  /** Finds out what the code does, and redeems nothing. */
  readonly apply: (code: string) => Promise<VoucherUse>;
  readonly activate: (code: string) => Promise<unknown>;
  /** What else the use of any code means. */
  readonly note?: string;
  readonly onEnd: (isActivated: boolean) => void;
}

const { inputs, margins } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ popup }) =>
  createStyles({
    field: {
      width: isBigScreen ? inputs.width.settings : '100%',
      maxWidth: dimensions.popup.width,
      marginVertical: margins.xLarge,
      alignSelf: 'center',
    },
    text: { color: popup.text, textAlign: 'center', width: '100%', marginBottom: margins.medium },
  }),
);

/** Says what a code does to a subscription before it is used. */
export function VoucherPopup({ apply, activate, note, onEnd }: Props) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const { formatDate } = useDateFormatter();
  const safeAwait = useSafeAwait();
  const [code, setCode] = useState('');
  const [applied, setApplied] = useState<VoucherUse>();
  const [error, setError] = useState<unknown>();
  const [isBusy, setIsBusy] = useState(false);
  const checked = useRef('');

  const edit = (text: string) => {
    setCode(text);
    // The end of the editing reports the same code once more.
    if (text.trim() === checked.current) return;
    checked.current = '';
    setApplied(undefined);
    setError(undefined);
  };
  const submit = async () => {
    checked.current = code.trim();
    setIsBusy(true);
    setError(undefined);
    try {
      if (applied) {
        await safeAwait(activate(checked.current));
        onEnd(true);
      } else {
        setApplied(await safeAwait(apply(checked.current)));
      }
    } catch (reason) {
      Log.error('VoucherPopup', 'The code was not accepted', MWError.fromUnknown(reason).type);
      setError(reason);
    }
    setIsBusy(false);
  };
  const cancel = () => {
    if (!isBusy) onEnd(false);
  };
  const lines = error
    ? [getVoucherApplicationErrorMessage(error, t)]
    : [...(applied ? describeVoucher(applied, formatDate, t) : []), ...(note ? [note] : [])];
  const label = error ? 'common.tryAgain' : 'payments.vouchers.add';
  return (
    <Popup
      visible
      title={t(applied ? 'payments.vouchers.activateCode' : 'payments.vouchers.redeemCode')}
      subtitle={t('payments.vouchers.enterCode')}
      actions={popupReversedActions}
      positiveLabel={t(applied ? 'voucherRedemption.buttons.activate' : label)}
      menuButtonDisabled={[!code.trim(), isBusy]}
      menuButtonLoading={[isBusy]}
      onPositive={() => void submit()}
      onNegative={cancel}
      onModalClose={cancel}
    >
      <View style={styles.field}>
        <FocusableTextInput
          testID="input_voucher"
          textAlign="center"
          placeholder={t('voucherRedemption.code')}
          inputProps={{ 'aria-label': t('voucherRedemption.code') }}
          disabled={isBusy}
          success={applied !== undefined && !error}
          validationError={error !== undefined}
          focusPriority={1}
          onChangeText={edit}
          onBlurTextProcessor={(text) => text.trim()}
        />
      </View>
      {lines.map((line) => (
        <ZorvanText key={line} textType={TextType.SubscriptionChangeInfo} style={styles.text}>
          {line}
        </ZorvanText>
      ))}
    </Popup>
  );
}
