import { MWError, notSupported } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { CustomerIdentity } from './CustomerIdentity';
import { QuorinSSOAdapter } from './QuorinSSOAdapter';
import type { SSOAdapter, UserDetails } from './SSOAdapter';

type DrmSession = Readonly<Record<string, string>>;

/** What the device that casts passes along. */
export interface RedirectedSession {
  readonly boUrl?: string;
  readonly boToken?: string;
  readonly drmSession?: DrmSession | null;
  readonly ssoId?: string;
  readonly countryCode?: string | null;
}

/** A cast receiver signs nobody in: it answers with the sender's session, and else asks the ordinary adapter. */
export class RedirectedSSO extends QuorinSSOAdapter {
  private static instance: RedirectedSSO | null = null;
  private sso: SSOAdapter | null = null;

  private constructor(private session: RedirectedSession) {
    super();
  }

  /** The receiver calls it before the middleware starts. */
  static setInstance(session: RedirectedSession): void {
    RedirectedSSO.instance = new RedirectedSSO(session);
  }

  static getInstance(): RedirectedSSO {
    return RedirectedSSO.instance ?? lacking('session');
  }

  static reconfigure(adapter: SSOAdapter): RedirectedSSO {
    return RedirectedSSO.getInstance().setSSO(adapter);
  }

  setSSO(adapter: SSOAdapter): this {
    this.sso = adapter;
    adapter.setIdentity(this.session.ssoId ?? '');
    return this;
  }

  override async logout(): Promise<void> {
    const { ssoId, countryCode } = this.session;
    this.session = { ssoId, countryCode };
    await this.sso?.logout();
  }

  override isLoggedIn(): boolean {
    return true;
  }

  async getToken(): Promise<string> {
    if (this.session.boToken) return this.session.boToken;
    if (!this.sso) throw new MWError(MWErrorType.SSOUnauthorized, 'The sender passed no token');
    return this.sso.getToken();
  }

  invalidateToken(): void {}

  async getBoUrl(): Promise<string> {
    return this.session.boUrl || (this.sso?.getBoUrl() ?? lacking('back-office address'));
  }

  override async getDrmSession(): Promise<DrmSession> {
    return this.session.drmSession ?? lacking('DRM session');
  }

  override getIdentity(): CustomerIdentity {
    return this.sso?.getIdentity() ?? lacking('identity');
  }

  override setIdentity(): void {
    throw notSupported('setIdentity');
  }

  override getUserDetails(): UserDetails {
    return { customerId: this.session.ssoId ?? '' };
  }

  override getCountryCode(): string | null {
    return this.session.countryCode ?? null;
  }

  protected async loginImpl(): Promise<string> {
    return this.session.boToken ?? '';
  }
}

function lacking(what: string): never {
  throw new MWError(MWErrorType.UnknownError, `The sender passed no ${what}`);
}
