import { isErrorOfType, MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import type { Credentials, PasswordCredentials } from './credentials';
import { isUserCodeCredentials } from './credentials';
import { saveAccountSession } from './deviceCode/deviceCodeRequests';
import { KelvoraSSOAdapter } from './KelvoraSSOAdapter';
import type { StoredLoginInfo } from './loginInfo';
import { refusalBy } from './openid/openIdMappers';
import { DisabledStorage } from './SecureStorage';
import { sendToBackOffice } from './vrx8SignIn';

const TAG = 'SessionTransferKelvoraSSOAdapter';

/** Signs in for another device, which waits with a code on its screen. This device's own sign-in is left as it is. */
export class SessionTransferKelvoraSSOAdapter extends KelvoraSSOAdapter {
  protected override readonly storage = new DisabledStorage<StoredLoginInfo>();

  override async login(credentials?: Credentials): Promise<void> {
    try {
      await this.requestToken(credentials);
      await this.transferSession(credentials);
    } finally {
      this.clearLoginData();
    }
  }

  /** It is another device's. */
  protected override noteSession(): void {}

  protected override validatePasswordCredentials(credentials: PasswordCredentials): void {
    if (!credentials.userCode) {
      const refusal = refusalBy(TAG, 'validatePasswordCredentials');
      throw credentials.username
        ? refusal(MWErrorType.SSONoUserCode, 'User code is empty')
        : refusal(MWErrorType.SSONoLoginParams, 'Not enough data to login');
    }
    super.validatePasswordCredentials(credentials);
  }

  protected override async handleCustomAuthorizationStep(): Promise<never> {
    throw refusalBy(TAG, 'handleCustomAuthorizationStep')(
      MWErrorType.SSOInvalidToken,
      'Custom authorization steps are not allowed when session is being transferred to other device.',
    );
  }

  private async transferSession(credentials?: Credentials): Promise<void> {
    const refusal = refusalBy(TAG, 'transferSession');
    if (!isUserCodeCredentials(credentials)) {
      throw refusal(MWErrorType.SSONoUserCode, 'User code is required to transfer the session');
    }
    if (!this.ssoToken) {
      throw refusal(MWErrorType.SSOSessionTransferUnauthorized, 'SSO token is required to transfer the session');
    }
    Log.info(TAG, 'transferSession: Session transfer started');
    try {
      await sendToBackOffice(saveAccountSession(this.ssoToken.accountSession, credentials.userCode));
    } catch (error) {
      throw mapTransferSessionErrors(error);
    }
    Log.info(TAG, 'transferSession: Session transfer finished');
  }
}

function mapTransferSessionErrors(error: unknown): MWError {
  Log.error(TAG, 'mapTransferSessionErrors:', error);
  const type = isErrorOfType(
    error,
    MWErrorType.SSOUnauthorized,
    MWErrorType.SSOLoginQRCodeExpired,
    MWErrorType.SSONoUserCode,
  )
    ? MWErrorType.SSOSessionTransferUnauthorized
    : MWErrorType.SSOSessionTransferUnexpectedError;
  return new MWError(type).setUnderlyingError(error);
}
