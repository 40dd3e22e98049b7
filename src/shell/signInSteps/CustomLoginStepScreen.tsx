import { useState } from 'react';
import type { SSOUserActionPayload } from '../../backoffice/core/sso/ssoEvents';
import { CustomSSOActionType } from '../../backoffice/core/sso/ssoEvents';
import { hasText } from '../../i18n/i18n';
import { useTranslation } from '../../i18n/useTranslation';
import { isBigScreen } from '../../platform/flags';
import { LoginPage } from '../../screens/auth/LoginPage';
import { dimensions } from '../../ui/foundation/dimensions';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { useLoginAreaBackPressCapture } from '../../ui/frame/useLoginAreaBackPressCapture';
import { ZorvanButton } from '../../ui/kit/buttons/ZorvanButton';
import { ButtonSize, ZorvanButtonTheme } from '../../ui/kit/buttons/ZorvanButtonTheme';
import { OptionRows } from '../../ui/kit/controls/rows/OptionRows';
import { ZorvanScrollView } from '../../ui/kit/lists/ZorvanScrollView';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { LabeledTextInput } from '../../ui/kit/textInput/LabeledTextInput';

interface Props extends Pick<SSOUserActionPayload, 'message' | 'type' | 'choices'> {
  readonly onNextStep: SSOUserActionPayload['onUserResponse'];
  readonly onCancelStep: () => void;
}

const { margins, inputs } = dimensions;

const styles = createStyles({
  centred: { textAlign: 'center' },
  // A phone scrolls the whole page. On a big screen the buttons keep their place below the list.
  list: { marginTop: margins.xLarge, flexShrink: isBigScreen ? 1 : 0 },
  button: { marginTop: margins.xxLarge, marginHorizontal: inputs.focusBorder },
});

/**
 * A question of the sign-in service, between the password and the home screen. It takes the step's `id` as its key: the
 * answer to one step must not be sent with the next.
 */
export function CustomLoginStepScreen({ message, type, choices, onNextStep, onCancelStep }: Props) {
  const { t } = useTranslation();
  const [selectedChoices, setSelectedChoices] = useState<readonly string[]>([]);
  const question = hasText(message) ? t(message) : message;
  const next = () => selectedChoices.length > 0 && onNextStep({ selectedChoices });
  useLoginAreaBackPressCapture(() => {
    onCancelStep();
    return true;
  });

  const hasSeveral = type === CustomSSOActionType.MultiChoice;
  const choose = (alias: string) => {
    if (!hasSeveral) setSelectedChoices([alias]);
    else if (selectedChoices.includes(alias)) setSelectedChoices(selectedChoices.filter((other) => other !== alias));
    else setSelectedChoices([...selectedChoices, alias]);
  };

  return (
    <LoginPage testID="screen_custom_login_step" hasList hasLogo={false}>
      {question && (
        <ZorvanText
          role="heading"
          aria-level={1}
          textType={isBigScreen ? TextType.Body : TextType.SubheadMedium}
          style={styles.centred}
        >
          {question}
        </ZorvanText>
      )}
      {type === undefined && <ZorvanText style={styles.centred}>{t('appError.notSupported.message')}</ZorvanText>}
      {type === CustomSSOActionType.InputValue && (
        <LabeledTextInput
          testID="input_login_step"
          label=""
          inputProps={{ 'aria-labelledby': undefined, 'aria-label': question, autoComplete: 'off' }}
          onChangeText={(text) => setSelectedChoices(text ? [text] : [])}
          onSubmitEditing={next}
        />
      )}
      {(hasSeveral || type === CustomSSOActionType.SingleChoice) && (
        <ZorvanScrollView style={styles.list}>
          <OptionRows
            options={choices.map(({ alias, label }) => ({
              key: alias,
              label: typeof label === 'string' ? label : alias,
            }))}
            selected={selectedChoices}
            hasSeveral={hasSeveral}
            onPress={choose}
          />
        </ZorvanScrollView>
      )}
      {type !== undefined && (
        <ZorvanButton
          testID="button_next"
          text={t('common.next')}
          theme={ZorvanButtonTheme.Quinary}
          disabled={selectedChoices.length === 0}
          onPress={next}
          style={styles.button}
        />
      )}
      <ZorvanButton
        testID="button_cancel"
        text={t('common.cancel')}
        theme={isBigScreen ? ZorvanButtonTheme.Primary : ZorvanButtonTheme.Secondary}
        size={isBigScreen ? undefined : ButtonSize.L}
        onPress={onCancelStep}
        style={styles.button}
      />
    </LoginPage>
  );
}
