import { useState } from 'react';
import { Log } from '../../../core/log';
import { SECOND_MS } from '../../../core/time';
import { useTranslation } from '../../../i18n/useTranslation';
import { isPhone } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useTimer } from '../../../ui/foundation/hooks/useTimer';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { FormAsyncButton } from '../../../ui/kit/buttons/FormButton';
import { ButtonSize } from '../../../ui/kit/buttons/ZorvanButtonTheme';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

const TOLD_MS = 5 * SECOND_MS;

const { formButton, opacity, popup } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ defaultColors }) =>
  createStyles({
    // On a phone as wide as the buttons below.
    column: { width: '100%', maxWidth: isPhone ? popup.width : 750, alignSelf: 'center' },
    // In the room that a button leaves above itself, so that nothing moves.
    note: { height: formButton.marginTop, justifyContent: 'flex-end' },
    noteText: { color: defaultColors.text, opacity: opacity.xhigh, textAlign: 'center' },
    button: { marginTop: 0 },
    // It is paid by all of its digits.
    number: { whiteSpace: 'normal', textAlign: 'center', letterSpacing: 0, direction: 'ltr' },
  }),
);

/** Reads the number that is paid at the bank, and copies it. */
export function BankSlipNumberButton({ number }: { readonly number: string }) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const [isCopied, setIsCopied] = useState(false);
  const { setTimer } = useTimer();
  const copy = async () => {
    try {
      await navigator.clipboard.writeText(number);
      setIsCopied(true);
      setTimer(() => setIsCopied(false), TOLD_MS);
    } catch (error) {
      // The viewer still reads it.
      Log.warn('BankSlip', 'copyBankSlipNumberToClipboard: unable to copy to clipboard', error);
    }
  };
  return (
    <View style={styles.column}>
      <View role="status" style={styles.note}>
        {isCopied && (
          <ZorvanText textType={TextType.CalloutSmall} style={styles.noteText}>
            {t('payments.bankSlip.actions.copiedToClipboard')}
          </ZorvanText>
        )}
      </View>
      <FormAsyncButton
        testID="button_bank_slip_copy"
        text={number}
        // In two lines there.
        textType={isPhone ? TextType.MediumButton : undefined}
        textStyle={styles.number}
        icon={{ type: IconType.Copy }}
        size={ButtonSize.L}
        style={styles.button}
        onPress={copy}
      />
    </View>
  );
}
