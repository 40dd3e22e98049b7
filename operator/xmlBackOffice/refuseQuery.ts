import { HttpStatus, RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import { QuorinInternalError } from '../../src/backoffice/xml/protocol/errorCodes';
import type { Reply } from '../reply';
import { jsonReply } from '../server/jsonReply';

/** Some clients know a refused token by the status and others by the header, so it has both. */
export function refuseQuery(status: number, message: string, errorCode?: string): Reply {
  const isTokenRefused = status === HttpStatus.Unauthorized && !errorCode;
  const { ESsoError, EGeneralError } = QuorinInternalError;
  const InternalError = errorCode ?? (isTokenRefused ? ESsoError : EGeneralError);
  const reply = jsonReply({ Error: { InternalError, Message: message } }, status);
  if (!isTokenRefused) return reply;
  return { ...reply, headers: { ...reply.headers, [RequestHeadersKeys.WWWAuthenticate]: 'KelvToken' } };
}
