// The requests of playback sessions. Their answers are `{ Session: { id, State, Playlist } }`, with the `SessionState` of
// `backoffice/core/playbackSessionEvents.ts`.

/** The root elements of their documents, which have no namespace. */
export enum SessionDocument {
  Create = 'CreateSession',
  KeepAlive = 'KeepAliveNotification',
  End = 'DeleteSession',
}

/** A POST, with `CpeId` and `ProfileId` in its query. */
export const CREATE_SESSION_PATH = 'Session/props/Playlist,State';

/** A POST. */
export const keepAlivePath = (sessionId: string) => `Session/${encodeURIComponent(sessionId)}/KeepAlive/props/State`;

/** A DELETE. */
export const endSessionPath = (sessionId: string) => `Session/${encodeURIComponent(sessionId)}`;

/** Of the two paths that name one. */
export function findSessionId(path: string): string | undefined {
  const id = /^Session\/([^/?]+)(?:\/KeepAlive\/props\/State)?$/.exec(path)?.[1];
  return id && decodeURIComponent(id);
}

/** One of the two ids. */
export interface CreateSessionFields {
  readonly ChannelId?: string;
  readonly ContentId?: string;
  /** The client knows the stream's address already. */
  readonly SessionType?: 'Informative';
}

export interface KeepAliveFields {
  /** The number of the asset that plays. */
  readonly TrackId: number;
  /** In seconds. */
  readonly TimeOffset: number;
}

export interface EndSessionFields extends KeepAliveFields {
  readonly SessionEndCode: SessionEndCode;
  readonly SessionEndDescription: string;
}

export enum SessionEndCode {
  Viewer = 0,
  Other = 1,
}

export const SESSION_END_DESCRIPTIONS: Readonly<Record<SessionEndCode, string>> = {
  [SessionEndCode.Viewer]: 'Ended by the viewer',
  [SessionEndCode.Other]: 'Ended by the application',
};
