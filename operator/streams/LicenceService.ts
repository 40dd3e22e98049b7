import { HttpStatus, RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import { decodeBase64 } from '../../src/core/base64';
import { getPayloadFromJWTToken } from '../../src/core/jwt';
import type { Clock } from '../clock';
import type { Reply } from '../reply';
import { jsonReply, Refusal } from '../server/jsonReply';
import type { OperatorRequest } from '../server/request';
import { findHeader, jsonBodyOf, requireTexts } from '../server/request';
import type { Keyring } from './Keyring';

interface Options {
  readonly keyring: Keyring;
  readonly clock: Clock;
  /** Of a session of the XML back office: whose stream may play in it. */
  readonly findSubjectId: (sessionId: string) => string | undefined;
  /** Of Pellagon: whether the token was handed out to the household of this device. */
  readonly isDeviceOf: (deviceId: string, drmToken: string) => boolean;
}

/**
 * Hands out Clear Key licences: the key of one asset, to whoever shows a ticket or an open session for it. The second
 * maker's clients name the key, and show what their portal and their command service have given them.
 */
export class LicenceService {
  constructor(private readonly options: Options) {}

  answer(request: OperatorRequest): Reply {
    const assetId = request.query.has('tokenID') ? this.findNamed(request) : this.findPlaying(request);
    if (!assetId) throw new Refusal(HttpStatus.Unauthorized, 'No valid ticket or session for this stream');

    const key = this.options.keyring.getKey(assetId);
    const kid = key.id.toString('base64url');
    if (!requireTexts(jsonBodyOf(request).kids, 'kids').includes(kid)) {
      throw new Refusal(HttpStatus.Forbidden, 'The ticket is for another asset');
    }
    return jsonReply({ keys: [{ kty: 'oct', kid, k: key.value.toString('base64url') }], type: 'temporary' });
  }

  private findNamed(request: OperatorRequest): string | undefined {
    const token = findHeader(request, RequestHeadersKeys.XPellagonDrmToken) ?? '';
    const isKnown = this.options.isDeviceOf(request.query.get('tokenID') ?? '', token);
    return (isKnown && request.query.get('keyID')) || undefined;
  }

  private findPlaying(request: OperatorRequest): string | undefined {
    const attributes =
      findHeader(request, RequestHeadersKeys.ClientAttributes) ?? findHeader(request, RequestHeadersKeys.CustomData);
    if (!attributes) throw new Refusal(HttpStatus.BadRequest, 'The client does not say who it is');
    const streamId = request.query.get('streamId') ?? request.query.get('assetId') ?? '';
    const ticket = request.query.get('drmTicket');
    return ticket === null ? this.findOpened(streamId, attributes) : this.findEarned(streamId, ticket);
  }

  private findEarned(streamId: string, text: string): string | undefined {
    const { keyring, clock } = this.options;
    const ticket = keyring.readTicket(text);
    const isValid = ticket && householdOf(ticket.streamId) === householdOf(streamId);
    return isValid && clock.nowMs() < ticket.expiresMs ? ticket.assetId : undefined;
  }

  /**
   * Here the stream is named by what plays, or by the channel that aired it, and the session by a token among the
   * attributes.
   */
  private findOpened(streamId: string, attributes: string): string | undefined {
    const { sessionId } = JSON.parse(decodeBase64(attributes));
    const { session } = getPayloadFromJWTToken(`${sessionId}`);
    const subjectId = this.options.findSubjectId(`${session}`);
    return subjectId === streamId || subjectId?.startsWith(`${streamId}-at-`) ? subjectId : undefined;
  }
}

/** A renewed ticket is issued under a new stream id, while its stream goes on under the first. */
function householdOf(streamId: string): string {
  return streamId.replace(/-\d+$/, '');
}
