import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { QdxError } from '../../src/backoffice/pellagon/protocol/vocabulary';
import type { Reply } from '../reply';
import { jsonReply } from '../server/jsonReply';

/** Whatever has no number of its own. */
const OTHER_FAILURE = 9000;

/** The command service words everything in its answer, whose status is good unless the service itself is down. */
export function refuseCommand(httpStatus: number, message: string, errorCode?: string, details?: object): Reply {
  if (!errorCode && httpStatus >= HttpStatus.InternalServerError) return jsonReply({ message }, httpStatus);
  const status = httpStatus === HttpStatus.Unauthorized ? QdxError.NoSession : OTHER_FAILURE;
  return jsonReply({ status: errorCode ? Number(errorCode) : status, message, ...details });
}

/** The portals know no numbers: what is wrong stands in the message. */
export function refusePortalRequest(status: number, message: string, errorCode?: string, details?: object): Reply {
  return jsonReply({ message: errorCode ?? message, ...details }, status);
}
