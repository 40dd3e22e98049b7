/*
 * Draws the buttons for registering and for browsing as a guest, and holds the rules for when they
 * make sense. The menu itself follows two flags from its caller; isGuestBrowsingOffered and
 * hasRegisterButton work out such answers from the configuration. The registration type matters
 * twice: first for whether there is a button, then, on a press, for what it does.
 */
import { useState } from 'react';
import { AppRoutes } from '../../core/AppRoutes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { useTranslation } from '../../i18n/useTranslation';
import { AccountRegistrationType } from '../../platform/appConfig';
import { isBigScreen } from '../../platform/flags';
import { isCustomerSignedIn } from '../../services/customer/isCustomerSignedIn';
import { useAppContext } from '../../ui/foundation/AppContext';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { useNavigation } from '../../ui/frame/navigation/useNavigation';
import { findScreen } from '../../ui/frame/screenTable';
import type { FormButtonProps } from '../../ui/kit/buttons/FormButton';
import { buttonTextPostProcessor, FormButton } from '../../ui/kit/buttons/FormButton';
import { LazyInfoPopup } from '../../ui/kit/modal/lazyPopups';
import { Divider } from './Divider';

const { margins, inputs } = dimensions;

/** Two of them are as wide as the form. */
const BUTTON_WIDTH = (inputs.width.login - 4 * margins.small) / 2;

/**
 * If the form were 400 wide and the small margin 10, a button would be at least (400 - 40) / 2 =
 * 180 wide, and two of them with a margin on either side would take 2 * 200 = 400. It is a
 * minimum, so a longer text widens its button, and the row wraps when they no longer fit.
 */
const styles = createStyles({
  // Side by side on a big screen, which is low.
  menu: isBigScreen
    ? { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' }
    : { width: '100%', maxWidth: inputs.width.login, paddingHorizontal: inputs.focusBorder },
  button: isBigScreen
    ? { width: 'auto', minWidth: BUTTON_WIDTH, marginTop: margins.large, marginHorizontal: margins.small }
    : { marginTop: margins.large },
});

interface Props {
  /** Sets them apart from the only other way to go on. */
  readonly hasDivider?: boolean;
  readonly registrationEnabled?: boolean;
  readonly browseWithoutAccountEnabled?: boolean;
}

/** What an operator offers to a viewer who has no account yet. */
export function CredentialsLoginBottomMenu(props: Props) {
  const { hasDivider, registrationEnabled, browseWithoutAccountEnabled } = props;
  const { t } = useTranslation();
  // Leaves before the divider, which would otherwise stand above nothing. A flag that is left out
  // counts as false.
  if (!registrationEnabled && !browseWithoutAccountEnabled) return null;
  return (
    <>
      {hasDivider && <Divider label={t('common.or')} />}
      <View style={styles.menu}>
        {registrationEnabled && <RegisterButton />}
        {browseWithoutAccountEnabled && <BrowseWithoutAccountButton style={styles.button} />}
      </View>
    </>
  );
}

/**
 * A plain function and no hook: the answer is that of the moment, and a later sign-in shows when
 * the caller draws again.
 */
export function isGuestBrowsingOffered(): boolean {
  return mw.configuration.isGuestBrowsingEnabled && !isCustomerSignedIn();
}

/**
 * Full registration needs a screen of its own, so without one in the table there is no button that
 * would lead nowhere. The message needs no screen, and for any other type there is no button.
 */
export function hasRegisterButton(): boolean {
  const { registrationType } = mw.configuration;
  if (registrationType === AccountRegistrationType.Full) return findScreen(AppRoutes.Registration) !== undefined;
  return registrationType === AccountRegistrationType.Message;
}

function RegisterButton() {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const [isExplained, setIsExplained] = useState(false);
  const register = () => {
    // Every type but the message goes to the registration screen, so the button must be drawn only
    // where hasRegisterButton has agreed.
    if (mw.configuration.registrationType === AccountRegistrationType.Message) setIsExplained(true);
    else navigation.navigate(AppRoutes.Registration, {});
  };
  return (
    <>
      <FormButton
        testID="button_register"
        useSpecialPrimaryStyling
        text={t('credentials.registerAccount', { postProcess: buttonTextPostProcessor })}
        onPress={register}
        style={styles.button}
      />
      {isExplained && (
        <LazyInfoPopup
          visible
          title={t('credentials.registrationNotAvailable.title')}
          message={t('credentials.registrationNotAvailable.message')}
          onClose={() => setIsExplained(false)}
        />
      )}
    </>
  );
}

/**
 * The caller gives the style, because the button also stands outside this menu, on the page for
 * signing in by a link.
 */
export function BrowseWithoutAccountButton({ style }: Pick<FormButtonProps, 'style'>) {
  const { t } = useTranslation();
  const { loginAnonymously } = useAppContext();
  const browse = () => {
    loginAnonymously().catch((error: unknown) => Log.error('LoginScreen', 'Browsing without an account failed', error));
  };
  return (
    <FormButton
      testID="button_browse_without_account"
      text={t('credentials.browseWithoutAccount', { postProcess: buttonTextPostProcessor })}
      onPress={browse}
      style={style}
    />
  );
}
