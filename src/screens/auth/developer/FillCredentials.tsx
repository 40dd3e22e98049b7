/*
 * Shows a button that opens a list of test accounts, and hands the chosen one to the caller as
 * password credentials. The accounts come from fetchTestAccounts, which looks up the back office
 * in force when it is called. A change of back office therefore has to start a new request, and
 * the button is enabled only while there is an account to offer.
 */
import { useState } from 'react';
import { BackOfficeEvent } from '../../../backoffice/core/backOfficeEvents';
import { CredentialsType } from '../../../backoffice/core/sso/CredentialsType';
import type { PasswordCredentials } from '../../../backoffice/core/sso/credentials';
import { logAndRethrow } from '../../../core/log';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../../ui/foundation/dimensions';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { useEventListener } from '../../../ui/foundation/hooks/useEventListener';
import { useForceUpdate } from '../../../ui/foundation/hooks/useForceUpdate';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { FormButton } from '../../../ui/kit/buttons/FormButton';
import { ModalSelect } from '../../../ui/kit/modal/selection/ModalSelect';
import type { TestAccount } from './testAccounts';
import { fetchTestAccounts } from './testAccounts';

// As wide as the fields, which leave room for the mark of their focus.
const styles = createStyles({ button: { width: 'auto', marginHorizontal: dimensions.inputs.focusBorder } });

interface Props {
  /**
   * Gets complete credentials; the sign-in itself is left to the caller.
   */
  readonly onPress: (credentials: PasswordCredentials) => void;
}

/** Signs in with one of the accounts that are there for testing. */
export function FillCredentials({ onPress }: Props) {
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(false);
  const { forceUpdate, forceUpdateState } = useForceUpdate();
  useEventListener(BackOfficeEvent.BackOfficeChanged, forceUpdate, mw.bo);
  // The fetch takes no arguments and reads mw.configuration itself, so forceUpdateState is what
  // tells the hook that the answer may differ now. Without data the empty list stands in, which
  // disables the button.
  const { data: accounts = [] } = useAsyncRequest(
    () => fetchTestAccounts().catch(logAndRethrow('FillCredentials', 'invalid/missing credentials config')),
    [forceUpdateState],
  );
  const choose = (account: TestAccount) => {
    setIsOpen(false);
    // The spread adds username and password to the type, which is all that the caller needs.
    onPress({ type: CredentialsType.Password, ...account });
  };
  return (
    <>
      <FormButton
        text={t('credentials.fill')}
        testID="button_fill_credentials"
        disabled={accounts.length === 0}
        onPress={() => setIsOpen(true)}
        style={styles.button}
      />
      <ModalSelect
        visible={isOpen}
        title={t('credentials.fill')}
        options={accounts.map((account) => ({ key: account.username, value: account, label: account.username }))}
        onChange={choose}
        onClose={() => setIsOpen(false)}
      />
    </>
  );
}
