import { MWError, notSupported } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { textOf } from '../../../core/lenient';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { Credentials } from './credentials';
import { isPasswordCredentials } from './credentials';
import { QuorinSSOAdapter } from './QuorinSSOAdapter';
import { SecureStorage } from './SecureStorage';

const TAG = 'NoSSOAdapter';

/** For a back office that knows its customers by name alone. There is no token, and the password is not looked at. */
export class NoSSOAdapter extends QuorinSSOAdapter {
  private readonly storage = new SecureStorage(`${TAG}-LoginInfo`, textOf);
  private readonly boUrl = mw.configuration.environment.BOURL ?? '';

  override async login(credentials?: Credentials): Promise<void> {
    const username = isPasswordCredentials(credentials) ? credentials.username : await this.storage.get();
    if (!username) {
      Log.error(TAG, 'login: not enough data to login: no username');
      throw new MWError(MWErrorType.SSONoCredentials);
    }
    if (credentials) this.storage.claim();
    this.setIdentity(username);
    await this.storage.save(username).catch((error) => Log.error(TAG, 'login: Unable to save the username', error));
  }

  override async logout(): Promise<void> {
    await super.logout();
    await this.storage.remove().catch((error) => Log.error(TAG, 'logout: Unable to remove the username', error));
  }

  async getToken(): Promise<string> {
    return '';
  }

  async getBoUrl(): Promise<string> {
    return this.boUrl;
  }

  invalidateToken(): void {}

  protected async loginImpl(): Promise<string> {
    throw notSupported('loginImpl');
  }
}
