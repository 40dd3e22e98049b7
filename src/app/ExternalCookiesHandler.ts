import { platformServices } from '../platform/platformServices';
import type { CookieName } from '../platform/storageKeys';

/** The cookies that the client shares with the operator's web portal. */
export class ExternalCookiesHandler {
  /** The domain is asked for at each use, since the configuration that names it is replaced. */
  constructor(private readonly getDomain: () => string) {}

  getCookie(name: CookieName): string | undefined {
    return platformServices.cookies.get(name);
  }

  setCookie(name: CookieName, value: string): void {
    platformServices.cookies.set(name, value, this.getDomain());
  }

  clearCookie(name: CookieName): void {
    platformServices.cookies.remove(name, this.getDomain());
  }
}
