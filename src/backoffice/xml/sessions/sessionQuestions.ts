/*
 * Describes the requests that create, keep and end a session, without sending them. A `Question`
 * is a function that the requester calls with its own context, so the device and the profile are
 * filled in at the time of asking. The ids and fields of the session itself are bound beforehand.
 */
import { DeviceManager } from '../../../platform/DeviceManager';
import type { CreateSessionFields, EndSessionFields, KeepAliveFields } from '../protocol/sessions';
import { CREATE_SESSION_PATH, endSessionPath, keepAlivePath, SessionDocument } from '../protocol/sessions';
import type { Question } from '../QuorinRequest';
import { createSessionDocument } from '../transport/documents';

export const createSession =
  (fields: CreateSessionFields): Question =>
  ({ deviceId, profileId }) => {
    // Read anew for each request, and left out of the query when there is none.
    const castId = DeviceManager.getInstance().getCastId();
    // Not encoded: the back office compares it as it stands here.
    const query = [
      'Output=JSON',
      `CpeId=${deviceId}`,
      `ProfileId=${encodeURIComponent(profileId)}`,
      ...(castId ? [`CastId=${castId}`] : []),
    ];
    const path = `${CREATE_SESSION_PATH}?${query.join('&')}`;
    // The answer may name the tokens of partners.
    return { method: 'POST', path, body: createSessionDocument(SessionDocument.Create, fields), secret: true };
  };

export const keepSessionAlive =
  (id: string, fields: KeepAliveFields): Question =>
  () => ({ method: 'POST', path: keepAlivePath(id), body: createSessionDocument(SessionDocument.KeepAlive, fields) });

/**
 * Takes a finished text, unlike the other two, so that an ending can be kept and sent again
 * unchanged. `describeEnding` writes it.
 */
export const endSession =
  (id: string, body: string): Question =>
  () => ({ method: 'DELETE', path: endSessionPath(id), body });

export function describeEnding(fields: EndSessionFields): string {
  return createSessionDocument(SessionDocument.End, fields);
}
