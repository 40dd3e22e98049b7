/*
 * Opens sessions at the back office and serves as the office through which each `KeptSession` is
 * kept alive and ended. Both ways of creating one go through `open`, which asks for the session,
 * maps the answer and enters the stream in `endings`. That shared `StreamEndings` also carries
 * every ending, so it knows which streams still take up a place when a new one is wanted. It is
 * resumed on construction and paused by `close`.
 */
import { isErrorOfType, MWError, notSupported } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { PlayableType } from '../../../model/media/mediaTypes';
import type { Playable } from '../../../model/media/Playable';
import { BOEvent } from '../../core/backOfficeEvents';
import type { PlaybackSession, PlaybackSessionData } from '../../core/playback/PlaybackSession';
import type { PlaybackRequest } from '../../core/playback/PlaybackSessionManager';
import { PlaybackSessionManager } from '../../core/playback/PlaybackSessionManager';
import { SessionTerminationReason } from '../../core/playback/playbackSessionEvents';
import type { CountedStream } from '../../core/playback/StreamEndings';
import { StreamEndings } from '../../core/playback/StreamEndings';
import type { CreateSessionFields, KeepAliveFields } from '../protocol/sessions';
import { SESSION_END_DESCRIPTIONS, SessionEndCode } from '../protocol/sessions';
import type { QuorinAdapter } from '../QuorinAdapter';
import { refusedSession, unknownSession } from '../transport/refusals';
import type { SessionOffice } from './KeptSession';
import { KeptSession } from './KeptSession';
import { checkSession, playbackSessionFromJson } from './sessionMapper';
import { createSession, describeEnding, endSession, keepSessionAlive } from './sessionQuestions';

/** Nothing is got ready ahead: a session counts from its creation. */
export class SessionManager extends PlaybackSessionManager implements SessionOffice {
  /**
   * Sends one ending to the back office. The adapter is read only when the callback runs, so this
   * field may be set up before the constructor's body. A stream without a message is ended with an
   * empty body.
   */
  private readonly endings = new StreamEndings(({ streamId, message = '' }: CountedStream) =>
    this.adapter.requester.ask(endSession(streamId, message), unknownSession),
  );

  constructor(private readonly adapter: QuorinAdapter) {
    super();
    this.endings.resume();
  }

  /** The viewer's session has ended. */
  close(): void {
    this.endings.pause();
  }

  /** The back office holds a session for a stream whose address it did not hand out. */
  override async createInformativeSessions(request: PlaybackRequest): Promise<PlaybackSession> {
    // Made first, so that a failure here leaves no session open at the back office. Of the real
    // session only the id is used; what is played comes from the fake one.
    const { assets } = await this.createFakePlaybackSession(request);
    const { id } = await this.open({ ...fieldsFor(request.playable), SessionType: 'Informative' });
    return new KeptSession(this, id, assets, request.playbackParametersProvider);
  }

  async renewPlaybackSession(): Promise<never> {
    throw notSupported('Renewing a playback session');
  }

  async keepAlive(session: KeptSession): Promise<void> {
    const question = keepSessionAlive(session.id, session.describeProgress());
    // An answer that arrives well may still say that the session has ended. `checkSession` turns
    // that into an error, which `KeptSession` sorts out.
    checkSession((await this.adapter.requester.ask(question, unknownSession)).Session);
  }

  end(session: KeptSession, reason: SessionTerminationReason): Promise<void> {
    // Only the viewer's own action counts as such; every other reason is told as `Other`.
    const code = reason === SessionTerminationReason.UserAction ? SessionEndCode.Viewer : SessionEndCode.Other;
    // The message is written now, with the place reached at this moment, so a later repeat still
    // tells the right one.
    return this.endings.end(streamOf(session.id, session.describeProgress(), code));
  }

  protected async createPlaybackSession(request: PlaybackRequest): Promise<PlaybackSession> {
    const { id, assets } = await this.open(fieldsFor(request.playable));
    return new KeptSession(this, id, assets, request.playbackParametersProvider);
  }

  private async open(fields: CreateSessionFields): Promise<PlaybackSessionData> {
    // A function rather than a promise, so that `takePlace` decides when to ask. With `isFull` it
    // can tell a lack of places from other refusals.
    const ask = () => this.adapter.requester.ask(createSession(fields), refusedSession);
    try {
      const data = playbackSessionFromJson((await this.endings.takePlace(ask, isFull)).Session);
      // Reached only when the answer was mapped without an error, so a session that was not
      // created isn't counted. The ending entered here names the very start and `Other`; `end`
      // later passes one for the same id with the real place and code.
      this.endings.begin(streamOf(data.id, { TrackId: 0, TimeOffset: 0 }, SessionEndCode.Other));
      return data;
    } catch (error) {
      // Announced to the adapter's listeners in addition to the rejection: the error is thrown on,
      // so the caller learns of it too.
      if (isErrorOfType(error, MWErrorType.PlaybackLocationForbidden)) {
        this.adapter.notify(BOEvent.PlaybackLocationForbidden);
      }
      throw error;
    }
  }
}

function isFull(error: unknown): boolean {
  return isErrorOfType(error, MWErrorType.PlaybackTooManyConcurrentSessions);
}

/**
 * Holds the finished text of the ending, not its fields, so it can be sent without the session or
 * the player.
 */
function streamOf(streamId: string, progress: KeepAliveFields, code: SessionEndCode): CountedStream {
  const ending = { SessionEndCode: code, SessionEndDescription: SESSION_END_DESCRIPTIONS[code] };
  return { streamId, message: describeEnding({ ...progress, ...ending }) };
}

/**
 * A channel is named by `ChannelId` and a title by `ContentId`. Anything else throws before the
 * back office is asked.
 */
function fieldsFor(playable: Playable): CreateSessionFields {
  const type = playable.getPlayableType();
  if (type === PlayableType.Channel) return { ChannelId: playable.getId() };
  if (type === PlayableType.Content) return { ContentId: playable.getId() };
  throw new MWError(MWErrorType.PlayerNotSupportedSource, `A session for ${type}`);
}
