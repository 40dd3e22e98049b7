/*
 * Sends events about lent films, logins and logouts to the Toolbox service, one package each.
 * Viewing steps supply start and close, player events supply buffering, pauses, marks and errors,
 * and both end in `tell`, which queues a request. `send` then fetches a token and posts what
 * `pack` has put together. The session exists from initialize to the logout, and outside it
 * nothing is told; what belongs to one playback is reset whenever that closes.
 */
import { findDeviceId } from '../backoffice/core/deviceIdentifiers';
import { httpFetch } from '../backoffice/core/http/httpFetch';
import { ContentTypeValues, HttpMethods, RequestHeadersKeys } from '../backoffice/core/http/httpVocabulary';
import type { PlayerReport, ReportedPlaybackState } from '../backoffice/core/RootReporter';
import { createTokenSource } from '../backoffice/core/session';
import { MWErrorType } from '../core/errorTypes';
import { getPayloadFromJWTToken } from '../core/jwt';
import { textOf } from '../core/lenient';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import { queued } from '../core/queued';
import { Timer } from '../core/Timer';
import { MINUTE_MS } from '../core/time';
import { waitAtMost } from '../core/timers';
import type { Content } from '../model/media/Content';
import { isContent } from '../model/media/guards';
import { ContentManager, ContentType } from '../model/media/mediaTypes';
import { PlayerEvent } from '../playback/playerEvents';
import { AbstractReporter } from './AbstractReporter';
import type { ToolboxEvent, ToolboxPackage } from './toolboxProtocol';
import { PROGRESS_MARKS, ToolboxEventName } from './toolboxProtocol';
import type { Viewing, ViewingStep } from './viewing';

const TAG = 'ToolboxReporter';

const PROTOCOL_VERSION = 2;
const STREAMING_PROGRESS_MS = 5 * MINUTE_MS;

/** While the service doesn't answer. The oldest events go. */
const MOST_WAITING = 100;

/** A viewer who signs out waits for it. */
const LAST_SEND_PATIENCE_MS = 500;

/**
 * Travels with each queued request, so events still waiting at a sign-out can go out after the
 * reporter has let go of it.
 */
interface Session {
  readonly url: string;
  readonly playerID: string;
  /** Empty where there is none. Never rejects. */
  readonly profileId: Promise<string>;
  readonly getToken: () => Promise<string>;
}

/** Tells Toolbox how the films are watched that it lends to the operator, and when their viewers come and go. */
export class ToolboxReporter extends AbstractReporter {
  private session?: Session;
  /** Empty until Toolbox has heard of a film: that its stream loads, or plays. */
  private playingId = '';
  /**
   * The stream that buffered last in this playback. Buffering it again is told as re-buffering.
   */
  private bufferedUrl = '';
  /**
   * How many entries of PROGRESS_MARKS are told already, and so the index of the next one.
   */
  private markCount = 0;
  private readonly streamingProgress = new Timer(true);
  private lastSend: Promise<void> = Promise.resolve();
  /**
   * Failures are caught within each request: an event that cannot be sent is logged and lost, and
   * waiting for `lastSend` does not fail because of it.
   */
  private readonly sendInTurn = queued(
    (...request: Parameters<typeof send>) =>
      send(...request).catch((error) => Log.warn(TAG, 'An event is lost', error)),
    { maxWaiting: MOST_WAITING },
  );

  constructor() {
    super(TAG);
  }

  /** Reporters come with the sign-in, and then hear at once what has played meanwhile. */
  override async initialize(): Promise<void> {
    // Must be set before the login is told, since `tell` does nothing without a session. The
    // profile id begins to load here, and both login and logout use that one result.
    this.session = {
      url: mw.configuration.toolboxEventsURL,
      playerID: findDeviceId() ?? '',
      profileId: fetchProfileId(),
      getToken: createTokenSource(),
    };
    this.tell(ToolboxEventName.Login);
  }

  /**
   * Stops the timer and forgets the film without telling of a close; that is left to the logout.
   */
  override async uninitialize(): Promise<void> {
    this.forgetPlayback();
  }

  /** Also before the sign-out, and then once more. */
  override async handleLogoutEvent(): Promise<void> {
    this.close();
    this.tell(ToolboxEventName.Logout);
    // Cleared last, since the close and the logout still need it. A second call then finds neither
    // film nor session and tells nothing.
    this.session = undefined;
  }

  override async handleBeforeLogoutEvent(): Promise<void> {
    await this.handleLogoutEvent();
    await waitAtMost(LAST_SEND_PATIENCE_MS, this.lastSend);
  }

  override handleViewing({ name }: ViewingStep, state: ReportedPlaybackState): void {
    if (name === 'end') this.close();
    // A film starts with its picture, not with 'begin': until then the viewer may still give up.
    const film = name === 'picture' ? findLentFilm(state) : undefined;
    if (film) this.begin(film);
  }

  override handlePlayerEvent({ name, payload }: PlayerReport, state: ReportedPlaybackState, viewing?: Viewing): void {
    // Without a viewing, as in a preview, the event is ignored, and so is a film without an ingest
    // id.
    const film = viewing && findLentFilm(state);
    const contentId = film?.externalIds.ingestId;
    if (!contentId) return;
    switch (name) {
      case PlayerEvent.Buffering:
        // Set before there is a picture, so that a film given up while it loads still gets its
        // close.
        this.playingId = contentId;
        this.tell(
          payload.url === this.bufferedUrl ? ToolboxEventName.ReBuffering : ToolboxEventName.StartBuffering,
          contentId,
        );
        this.bufferedUrl = payload.url;
        break;
      case PlayerEvent.PositionChanged:
        this.tellMarks(state.contentPosition / film.duration, contentId);
        break;
      case PlayerEvent.ParametersChanged:
        // Other parameters change through the same event. Any rate but 0 counts as a resume.
        if (payload.playRate !== undefined) {
          this.tell(payload.playRate === 0 ? ToolboxEventName.Pause : ToolboxEventName.Resume, contentId);
        }
        break;
      case PlayerEvent.Error:
        // The device plays on after such an error, so Toolbox doesn't hear of it.
        if (payload.type === MWErrorType.NativePlayerErrorToLogOnly) break;
        this.tell(ToolboxEventName.PlaybackError, contentId, { code: payload.type, description: payload.message });
        break;
    }
  }

  /** Of a content without a duration the share is no number, and reaches none. */
  private tellMarks(share: number, contentId: string): void {
    // Starts at the first mark not yet told and stops at the first one not reached, which relies
    // on the marks being in rising order. A jump can tell several at once.
    for (const [percent, name] of PROGRESS_MARKS.slice(this.markCount)) {
      // Rounded to whole percents: a share of 0.248 gives 25 and reaches a mark at 25.
      if (!Number.isFinite(share) || Math.round(share * 100) < percent) return;
      this.markCount++;
      this.tell(name, contentId);
    }
  }

  private begin({ id, externalIds: { ingestId: contentId } }: Content): void {
    if (!contentId) {
      Log.error(TAG, 'Toolbox does not know what plays', id);
      return;
    }
    this.playingId = contentId;
    this.streamingProgress.start(() => this.tell(ToolboxEventName.StreamingProgress, contentId), STREAMING_PROGRESS_MS);
    this.tell(ToolboxEventName.Start, contentId);
  }

  private close(): void {
    // Empty if Toolbox has not heard of a film, or if its close is told already, so no close comes
    // without a beginning or twice.
    if (this.playingId) this.tell(ToolboxEventName.Close, this.playingId);
    this.forgetPlayback();
  }

  private forgetPlayback(): void {
    this.streamingProgress.stop();
    this.playingId = '';
    this.bufferedUrl = '';
    this.markCount = 0;
  }

  private tell(name: ToolboxEventName, contentId?: string, value?: ToolboxEvent['value']): void {
    if (this.session) this.lastSend = this.sendInTurn(this.session, { name, value, number: 1 }, contentId);
  }
}

/**
 * Only a video on demand whose content is managed by Toolbox counts; for everything else the
 * playback events stay silent.
 */
function findLentFilm({ playable, contentType }: ReportedPlaybackState): Content | undefined {
  if (contentType !== ContentType.VOD || !isContent(playable)) return undefined;
  return playable.getContentManager() === ContentManager.Toolbox ? playable : undefined;
}

async function send(session: Session, event: ToolboxEvent, contentId?: string): Promise<void> {
  // Asked for when the request is sent, not when it is queued, as an event may have waited
  // meanwhile.
  const { toolboxToken } = getPayloadFromJWTToken(await session.getToken());
  if (!toolboxToken) return Log.warn(TAG, 'there is no toolboxToken');
  const response = await httpFetch(
    session.url,
    {
      method: HttpMethods.POST,
      headers: {
        [RequestHeadersKeys.ContentType]: ContentTypeValues.ApplicationJson,
        [RequestHeadersKeys.Authorization]: `JWT ${textOf(toolboxToken)}`,
      },
      body: JSON.stringify(await pack(session, event, contentId)),
    },
    { secret: true },
  );
  // An answer with an error status is logged and the event is not sent again.
  if (!response.ok) Log.error(TAG, 'Error sending Toolbox request. Response status:', response.status);
}

/**
 * An event of a film names the content and no user. Login and logout name the user instead, or
 * nobody if the profile has no external id.
 */
async function pack(session: Session, event: ToolboxEvent, contentId?: string): Promise<ToolboxPackage> {
  const { playerID } = session;
  const common = { playerID, version: PROTOCOL_VERSION };
  if (contentId) return { events: [event], content: { id: contentId }, ...common };
  const profiledId = await session.profileId;
  return { ...(profiledId && { user: { profiledId } }), events: [event], ...common };
}

/**
 * Nobody waits for this when the session is made, so it answers an empty string instead of
 * rejecting. Login and logout are then still sent, without a user.
 */
async function fetchProfileId(): Promise<string> {
  const { mainProfile } = mw.customer;
  try {
    return (await mainProfile?.work.run((work) => work.loadExternalId())) ?? '';
  } catch (error) {
    Log.error(TAG, 'The main profile has no id that others know', error);
    return '';
  }
}
