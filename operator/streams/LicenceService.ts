import { HttpStatus, RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import type { Clock } from '../clock';
import type { Reply } from '../reply';
import { jsonReply, Refusal } from '../server/jsonReply';
import type { OperatorRequest } from '../server/request';
import { findHeader, jsonBodyOf, requireTexts } from '../server/request';
import type { Keyring } from './Keyring';

/** Hands out Clear Key licences: the key of one asset, to whoever shows a ticket for it. */
export class LicenceService {
  constructor(private readonly options: { keyring: Keyring; clock: Clock }) {}

  answer(request: OperatorRequest): Reply {
    const { keyring, clock } = this.options;
    if (!findHeader(request, RequestHeadersKeys.ClientAttributes)) {
      throw new Refusal(HttpStatus.BadRequest, 'The client does not say who it is');
    }
    const ticket = keyring.readTicket(request.query.get('drmTicket') ?? '');
    const household = householdOf(request.query.get('streamId') ?? '');
    if (!ticket || householdOf(ticket.streamId) !== household || ticket.expiresMs <= clock.nowMs()) {
      throw new Refusal(HttpStatus.Unauthorized, 'No valid ticket for this stream');
    }

    const key = keyring.getKey(ticket.assetId);
    const kid = key.id.toString('base64url');
    if (!requireTexts(jsonBodyOf(request).kids, 'kids').includes(kid)) {
      throw new Refusal(HttpStatus.Forbidden, 'The ticket is for another asset');
    }
    return jsonReply({ keys: [{ kty: 'oct', kid, k: key.value.toString('base64url') }], type: 'temporary' });
  }
}

/** A renewed ticket is issued under a new stream id, while its stream goes on under the first. */
function householdOf(streamId: string): string {
  return streamId.replace(/-\d+$/, '');
}
