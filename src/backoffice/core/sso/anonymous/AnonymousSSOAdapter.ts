import { notSupported } from '../../../../core/errors';
import { Log } from '../../../../core/log';
import { mw } from '../../../../core/mw';
import { locationService } from '../../location/locationService';
import { CustomerIdentity } from '../CustomerIdentity';
import { QuorinSSOAdapter } from '../QuorinSSOAdapter';

const TAG = 'AnonymousSSOAdapter';

/** A guest: signed in at once, with an empty identity and an empty token. It sends no request and emits no event. */
export class AnonymousSSOAdapter extends QuorinSSOAdapter {
  private readonly identity = new CustomerIdentity('');
  private loginState = false;

  /** The guest stays signed in: one who goes on to an account uses this adapter until the application has restarted. */
  override async logout(): Promise<void> {
    Log.info(TAG, 'logout');
  }

  override isLoggedIn(): boolean {
    return this.loginState;
  }

  override getIdentity(): CustomerIdentity {
    return this.identity;
  }

  override setIdentity(_id: string | undefined): void {
    throw notSupported('setIdentity');
  }

  async getBoUrl(): Promise<string> {
    return mw.configuration.environment.BOURL ?? '';
  }

  async getToken(): Promise<string> {
    return '';
  }

  invalidateToken(): void {}

  override async renewToken(): Promise<{ readonly renewed: boolean }> {
    return { renewed: false };
  }

  override getCountryCode(): string | null {
    return locationService.getCountryCode();
  }

  override async setPurchasePin(pin: string): Promise<void> {
    return super.setPurchasePin(pin);
  }

  override async verifyPurchasePin(pin: string): Promise<void> {
    return super.verifyPurchasePin(pin);
  }

  protected async loginImpl(): Promise<string> {
    Log.info(TAG, 'login');
    this.loginState = true;
    return '';
  }
}
