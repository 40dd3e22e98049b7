import { isErrorOfType, MWError, notSupported } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { PlayableType } from '../../../model/media/mediaTypes';
import type { Playable } from '../../../model/media/Playable';
import { BOEvent } from '../../core/backOfficeEvents';
import type { PlaybackSession, PlaybackSessionData } from '../../core/playback/PlaybackSession';
import type { PlaybackRequest } from '../../core/playback/PlaybackSessionManager';
import { PlaybackSessionManager } from '../../core/playback/PlaybackSessionManager';
import { SessionTerminationReason } from '../../core/playback/playbackSessionEvents';
import type { CountedStream } from '../../core/playback/StreamEndings';
import { StreamEndings } from '../../core/playback/StreamEndings';
import type { CreateSessionFields } from '../protocol/sessions';
import { SESSION_END_DESCRIPTIONS, SessionEndCode } from '../protocol/sessions';
import type { QuorinAdapter } from '../QuorinAdapter';
import { refusedSession, unknownSession } from '../transport/refusals';
import type { SessionOffice } from './KeptSession';
import { KeptSession } from './KeptSession';
import { checkSession, playbackSessionFromJson } from './sessionMapper';
import { createSession, describeEnding, endSession, keepSessionAlive } from './sessionQuestions';

const TAG = 'SessionManager';

/** Nothing is got ready ahead: a session counts from its creation. */
export class SessionManager extends PlaybackSessionManager implements SessionOffice {
  private readonly endings = new StreamEndings(({ streamId, message = '' }: CountedStream) =>
    this.adapter.requester.ask(endSession(streamId, message), unknownSession),
  );

  constructor(private readonly adapter: QuorinAdapter) {
    super();
    this.endings.resume().catch((error) => Log.warn(TAG, 'Could not read the unheard endings', error));
  }

  /** The viewer's session has ended. */
  close(): void {
    this.endings.pause();
  }

  /** The back office holds a session for a stream whose address it did not hand out. */
  override async createInformativeSessions(request: PlaybackRequest): Promise<PlaybackSession> {
    const { assets } = await this.createFakePlaybackSession(request);
    const { id } = await this.open({ ...fieldsFor(request.playable), SessionType: 'Informative' });
    return new KeptSession(this, id, assets, request.playbackParametersProvider);
  }

  async renewPlaybackSession(): Promise<never> {
    throw notSupported('Renewing a playback session');
  }

  async keepAlive(session: KeptSession): Promise<void> {
    const question = keepSessionAlive(session.id, session.describeProgress());
    checkSession((await this.adapter.requester.ask(question, unknownSession)).Session);
  }

  end(session: KeptSession, reason: SessionTerminationReason): Promise<void> {
    const code = reason === SessionTerminationReason.UserAction ? SessionEndCode.Viewer : SessionEndCode.Other;
    const ending = { SessionEndCode: code, SessionEndDescription: SESSION_END_DESCRIPTIONS[code] };
    const message = describeEnding({ ...session.describeProgress(), ...ending });
    return this.endings.end({ streamId: session.id, message });
  }

  protected async createPlaybackSession(request: PlaybackRequest): Promise<PlaybackSession> {
    const { id, assets } = await this.open(fieldsFor(request.playable));
    return new KeptSession(this, id, assets, request.playbackParametersProvider);
  }

  private async open(fields: CreateSessionFields): Promise<PlaybackSessionData> {
    const ask = () => this.adapter.requester.ask(createSession(fields), refusedSession);
    try {
      const answer = await ask().catch(async (error: unknown) => {
        const isFull = isErrorOfType(error, MWErrorType.PlaybackTooManyConcurrentSessions);
        if (!isFull || !(await this.endings.flush())) throw error;
        return ask();
      });
      return playbackSessionFromJson(answer.Session);
    } catch (error) {
      if (isErrorOfType(error, MWErrorType.PlaybackLocationForbidden)) {
        this.adapter.notify(BOEvent.PlaybackLocationForbidden);
      }
      throw error;
    }
  }
}

function fieldsFor(playable: Playable): CreateSessionFields {
  const type = playable.getPlayableType();
  if (type === PlayableType.Channel) return { ChannelId: playable.getId() };
  if (type === PlayableType.Content) return { ContentId: playable.getId() };
  throw new MWError(MWErrorType.PlayerNotSupportedSource, `A session for ${type}`);
}
