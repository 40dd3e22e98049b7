/*
 * Puts one of two buttons in a place that keeps its minimum height: one that goes to the password
 * reset, or one that opens the operator's help. The settings and the table of screens decide
 * which.
 */
import { AppRoutes } from '../../../core/AppRoutes';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { size } from '../../../ui/foundation/scales';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { useNavigation } from '../../../ui/frame/navigation/useNavigation';
import { findScreen } from '../../../ui/frame/screenTable';
import { zorvanExtra } from '../../../ui/kit/zorvanExtra';
import { ForgotCredentialsButton } from './ForgotCredentialsButton';

const { margins, inputs } = dimensions;

const styles = createStyles({
  // The operator's help arrives after the form, which must not move then.
  place: { minHeight: size(40, 40), marginTop: margins.large, marginHorizontal: inputs.focusBorder },
});

const ForgotCredentialsHelp = zorvanExtra(async () => (await import('./ForgotCredentialsHelp')).ForgotCredentialsHelp);

/** Leads to a new password, or to the operator's words on what else to do. */
export function ForgotCredentials({ getUsername }: { readonly getUsername: () => string }) {
  // Both must hold: the operator allows a reset, and there is a screen to go to. With the setting
  // on but no such screen, the operator's help is shown instead.
  const canReset = mw.configuration.passwordResetEnabled && findScreen(AppRoutes.PasswordResetTriggerScreen);
  return (
    <View style={styles.place}>
      {canReset ? <ResetPasswordButton getUsername={getUsername} /> : <ForgotCredentialsHelp />}
    </View>
  );
}

/**
 * The name is asked for at the press and not while rendering, so the reset screen gets what
 * getUsername returns at that moment.
 */
function ResetPasswordButton({ getUsername }: { readonly getUsername: () => string }) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  return (
    <ForgotCredentialsButton
      text={t('resetPassword.goToResetPassword')}
      onPress={() => navigation.navigate(AppRoutes.PasswordResetTriggerScreen, { username: getUsername() })}
    />
  );
}
