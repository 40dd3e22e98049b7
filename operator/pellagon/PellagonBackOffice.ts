import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import type { Reply } from '../reply';
import { Refusal } from '../server/jsonReply';

/** The services of the second maker. So far they know nobody. */
export class PellagonBackOffice {
  answerCommand(): Reply {
    throw new Refusal(HttpStatus.Unauthorized, 'No session');
  }

  answerPortal(): Reply {
    throw new Refusal(HttpStatus.Unauthorized, 'No such account');
  }

  answerRecordings(): Reply {
    throw new Refusal(HttpStatus.Unauthorized, 'No valid token');
  }
}
