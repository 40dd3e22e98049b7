/*
 * A popup for an account that is still to be activated, which offers to sign in or to send the
 * activation mail again. The state of that request decides what is shown: the opening, a
 * confirmation that the mail is sent, a refusal that can't be retried, or a failure that can.
 * Closing resets the request before it tells the owner. What the opening says depends on where the
 * viewer comes from.
 */
import { isUnreachableError } from '../../backoffice/core/errorKinds';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log, logAndRethrow } from '../../core/log';
import { mw } from '../../core/mw';
import type { TextKey } from '../../i18n/textKeys';
import { useTranslation } from '../../i18n/useTranslation';
import { useAppContext } from '../../ui/foundation/AppContext';
import { useAsyncCallback } from '../../ui/foundation/hooks/useAsyncCallback';
import { IconType } from '../../ui/kit/icon/IconType';
import { MessagePopup } from '../../ui/kit/modal/MessagePopup';

export enum AccountAlreadyRegisteredPopupType {
  /** After a refused sign-in. */
  Login = 0,
  /** After the form of a new account. */
  Registration = 1,
}

export interface AccountAlreadyRegisteredPopupProps {
  readonly visible: boolean;
  /** Whose mail is sent again. */
  readonly emailOrUsername: string;
  /**
   * Chooses just the title and message of the opening. What follows a request for the mail is the
   * same for both.
   */
  readonly type: AccountAlreadyRegisteredPopupType;
  readonly onClose: () => void;
  /** Without it, the sign-in button closes the popup. */
  readonly onTryLoginAgain?: () => void;
}

const TAG = 'AccountAlreadyRegisteredPopup';

/**
 * A record over the whole enum, so a new type doesn't compile until it has its texts.
 */
const OPENINGS: Record<AccountAlreadyRegisteredPopupType, readonly [title: TextKey, message: TextKey]> = {
  [AccountAlreadyRegisteredPopupType.Login]: [
    'credentials.accountNotActivatedTitle',
    'credentials.accountNotActivated',
  ],
  [AccountAlreadyRegisteredPopupType.Registration]: [
    'registration.registrationResult.error.title',
    'registration.alreadyRegistered',
  ],
};

/** After which another mail would change nothing. */
const REFUSALS: { readonly [Type in MWErrorType]?: TextKey } = {
  [MWErrorType.AccountDoesntExist]: 'registration.accountActivation.error.accountWithGivenEmailDoesntExist',
  [MWErrorType.AccountAlreadyConfirmed]: 'registration.accountActivation.error.accountAlreadyActive',
};

async function sendMail(emailOrUsername: string): Promise<void> {
  // The error is logged and thrown on, so the line below isn't reached after a failure and the
  // popup learns of it through `error`.
  await mw.customer
    .sendAccountActivationNotification(emailOrUsername)
    .catch(logAndRethrow(TAG, 'Failed to send account activation notification'));
  Log.info(TAG, 'Account activation notification has been sent');
}

/** The account exists, but its owner hasn't opened the link in the mail yet. That mail can be sent again. */
export function AccountAlreadyRegisteredPopup(props: AccountAlreadyRegisteredPopupProps) {
  const { visible, emailOrUsername, type, onClose, onTryLoginAgain } = props;
  const { t } = useTranslation();
  const { isSigningIn } = useAppContext();
  const { callback: send, resetState, isLoading, isSuccess, error } = useAsyncCallback(sendMail);
  const resend = () => void send(emailOrUsername);
  // The component can stay mounted while `visible` is false. Without the reset, the next opening
  // could begin with the outcome of the last request.
  const close = () => {
    resetState();
    onClose();
  };
  // Shared by all four popups, so leaving any of them by closing also clears the request.
  const frame = { visible, onModalClose: close };

  // Confirming resets the request without calling `onClose`, so the popup goes back to its
  // opening, where the viewer can sign in. Closing it in another way leaves altogether.
  if (isSuccess) return <MessagePopup {...frame} message={t('registration.mailSent')} onPositive={resetState} />;

  const failureTitle = t('registration.registrationResult.error.title');
  // False for what is no MWError and undefined for a type that isn't listed; both go on to the
  // failure below. AccountAlreadyConfirmed, for one, stops here with its own text and no retry.
  const refusal = error instanceof MWError && REFUSALS[error.type];
  if (refusal) return <MessagePopup {...frame} title={failureTitle} message={t(refusal)} onPositive={close} />;

  if (error) {
    // Decides the icon, title and message together: a connection problem is something the viewer
    // can mend, anything else is told as unexpected.
    const isOffline = isUnreachableError(error);
    // The part of the key after 'registration.', which is added below. Offline this makes
    // 'registration.accountActivation.error.networkProblem'.
    const message = isOffline ? 'accountActivation.error.networkProblem' : 'unexpectedError.message';
    return (
      <MessagePopup
        // One of its own, or the focus would stay at the answer that was given to the opening.
        key="failure"
        {...frame}
        icon={isOffline ? IconType.ErrorInternetConnection : IconType.ErrorUnknown}
        title={isOffline ? failureTitle : t('registration.unexpectedError.title')}
        message={t(`registration.${message}`)}
        subtitle={t('common.errorCode', { errorCode: MWError.fromUnknown(error).type })}
        positiveLabel={t('common.retry')}
        negativeLabel={t('common.back')}
        onPositive={resend}
        onNegative={close}
      />
    );
  }

  // Reached before any request, while the first one is under way, and after a reset.
  const [title, message] = OPENINGS[type];
  // The loading flags stand in the order of the buttons, the sign-in first and the resending
  // second. The popup stays open while the mail is being sent, and its outcome then replaces this
  // one.
  return (
    <MessagePopup
      {...frame}
      title={t(title)}
      message={`${t(message)} ${t('registration.activationLink')}`}
      positiveLabel={t('registration.login')}
      negativeLabel={t('registration.resend')}
      menuButtonLoading={[isSigningIn, isLoading]}
      onPositive={onTryLoginAgain ?? close}
      onNegative={resend}
    />
  );
}
