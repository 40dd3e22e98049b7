import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../../ui/foundation/dimensions';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { FocusableTextInput } from '../../../ui/kit/textInput/FocusableTextInput';
import type { FocusableTextInputProps } from '../../../ui/kit/textInput/textInputProps';

type InputProps =
  'ref' | 'initialValue' | 'disabled' | 'success' | 'validationError' | 'onInput' | 'onChangeText' | 'onSubmitEditing';

const stylesUpdater = new LaterStylesUpdater(({ popup }) =>
  createStyles({
    text: { color: popup.text, textAlign: 'center', width: '100%', marginTop: dimensions.margins.small },
  }),
);

/** Takes the code of a voucher. */
export function VoucherField(props: Pick<FocusableTextInputProps, InputProps>) {
  const { t } = useTranslation();
  return (
    <FocusableTextInput
      {...props}
      testID="input_voucher"
      textAlign="center"
      placeholder={t('voucherRedemption.code')}
      inputProps={{ 'aria-label': t('voucherRedemption.code') }}
      focusPriority={1}
      onBlurTextProcessor={(text) => text.trim()}
    />
  );
}

interface LinesProps {
  readonly lines: readonly string[];
  /** That of the text without it. */
  readonly color?: string;
}

/** What the code does, or why it was not accepted. */
export function VoucherLines({ lines, color }: LinesProps) {
  const styles = useStyles(stylesUpdater);
  return lines.map((line) => (
    <ZorvanText
      key={line}
      role="status"
      textType={TextType.SubscriptionChangeInfo}
      style={[styles.text, color && { color }]}
    >
      {line}
    </ZorvanText>
  ));
}
