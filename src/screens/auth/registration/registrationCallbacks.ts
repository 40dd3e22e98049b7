import type { ConsentStates } from '../../../ui/frame/form/fields/FormConsentsSection';

/** What the form leaves to its screen. */
export interface RegistrationCallbacks {
  /** Told over the form, which stays as it is for another try. */
  readonly onUnexpectedError: (error: unknown) => void;
  /** The form has nothing left to offer. */
  readonly onDeadEnd: (error: unknown) => void;
  /** Its owner hasn't opened the link in the mail yet. */
  readonly onAccountAlreadyExist: (emailOrUsername: string) => void;
  readonly onAccountAlreadyActive: () => void;
  /** The new account is there, but signing in to it has failed. */
  readonly onLoginError: () => void;
  readonly onClose: () => void;
  readonly finishRegistration: (consents?: ConsentStates) => Promise<void>;
}
