import { HttpMethods, HttpStatus, RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import type { Reply } from '../reply';
import type { OperatorRequest } from './request';

/** The longest that Chromium keeps a pre-flight. */
const PREFLIGHT_LIFETIME_S = 7200;

/** Only known headers pass, so that a client which invents one is stopped as it would be elsewhere. */
export const PREFLIGHT_REPLY: Reply = {
  status: HttpStatus.NoContent,
  headers: {
    'Access-Control-Allow-Methods': Object.values(HttpMethods).join(', '),
    'Access-Control-Allow-Headers': [...Object.values(RequestHeadersKeys), 'Range'].join(', '),
    'Access-Control-Max-Age': String(PREFLIGHT_LIFETIME_S),
  },
};

const EXPOSED_HEADERS = ['Date', 'duration', RequestHeadersKeys.Location, RequestHeadersKeys.WWWAuthenticate].join(
  ', ',
);

/** The origin is echoed because browsers refuse "*" for a request with credentials. */
export function corsHeaders({ headers: { origin } }: OperatorRequest): Record<string, string> {
  const always = { Vary: 'Origin', 'Timing-Allow-Origin': '*' };
  if (!origin) return always;
  return {
    ...always,
    'Access-Control-Allow-Origin': origin,
    'Access-Control-Allow-Credentials': 'true',
    'Access-Control-Expose-Headers': EXPOSED_HEADERS,
  };
}
