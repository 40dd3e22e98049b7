import { mw } from '../../../core/mw';
import { RequestHeadersKeys } from '../http/httpVocabulary';

type Headers = Readonly<Record<string, string>>;

function createAuthorizationHeader(id: string, password: string): string {
  // The providers expect the legacy escape, which leaves "@", "+" and "/" as they are.
  return `Basic ${btoa(`${escape(id)}:${escape(password)}`)}`;
}

/** For the XML back office, where a customer's token has the class "personal". */
export function getKelvoraAuthorizationHeader(token: string, tokenClass: string): string {
  return `KelvToken token="${token}" class="${tokenClass}"`;
}

export function getBearerAuthorizationHeader(token: string | undefined): Headers {
  return token ? { [RequestHeadersKeys.Authorization]: `Bearer ${token}` } : {};
}

/** Names the client, if the deployment has given it a name or a password. */
export function getBasicAuthorizationHeader(): Headers {
  const { SSOClientId = '', SSOClientPassword = '' } = mw.configuration.environment;
  if (!SSOClientId && !SSOClientPassword) return {};
  return { [RequestHeadersKeys.Authorization]: createAuthorizationHeader(SSOClientId, SSOClientPassword) };
}
