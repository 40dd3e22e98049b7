/*
 * Keeps the sessions in which streams are played. A request to open one passes `requireStream`, is
 * counted as a stream of the household, and is then remembered under the id which that household
 * issued. The map here and the household's count describe the same streams, so opening, keeping
 * alive and ending touch both. `endAll` releases the streams but leaves the sessions in the map
 * with their new state, which a player learns from `keepAlive` and clears with `end`.
 */
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { SessionState } from '../../src/backoffice/core/playback/playbackSessionEvents';
import {
  CustomParameterType,
  RemoteAssetTypes,
  ToolboxContentType,
} from '../../src/backoffice/core/toolbox/toolboxVocabulary';
import { Vrx8AccessStatus, Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import { QuorinInternalError } from '../../src/backoffice/xml/protocol/errorCodes';
import type { ContentManager } from '../../src/model/media/mediaTypes';
import type { Household } from '../household/Household';
import { accessTo, formatOf, recordedSubjectOf, subjectOf, TRICK_PLAY } from '../household/playback';
import { Refusal } from '../server/jsonReply';
import type { JsonRecord } from '../server/request';
import type { StreamFormat, StreamSubject } from '../streams/streamSource';
import { streamUrl } from '../streams/streamSource';
import { IN_SD } from './schema/items';
import type { Inquiry } from './schema/schema';

interface Session {
  readonly household: Household;
  /** Whose stream plays. */
  readonly subjectId: string;
  /**
   * Only `Created` means that the stream may play; with any other state the session is merely
   * remembered.
   */
  state: SessionState;
}

/** What the control address tells of a session. */
export interface OpenSession {
  readonly username: string;
  readonly streamOf: string;
  readonly state: SessionState;
}

/** What is watched now, over this protocol. */
export class Sessions {
  private readonly byId = new Map<string, Session>();

  /** Each counts as a stream from now on. */
  open(inquiry: Inquiry, { ChannelId, ContentId }: Readonly<Record<string, string>>): JsonRecord {
    const { household, nowMs, origin } = inquiry;
    // Throws before an id is issued, so a refused request leaves neither a stream nor a session.
    // If both ids are given, the channel's wins.
    const { subject, format, manager } = requireStream(inquiry, ChannelId ?? ContentId ?? '');
    const id = household.issueStreamId(subject.id);
    // False means that the household has no room for another stream, and the session is then not
    // stored.
    if (!household.countStream(id, nowMs)) {
      throw refuseStream('Too many streams', QuorinInternalError.ESystemTooManyConcurrentSessions);
    }
    const session = { household, subjectId: subject.id, state: SessionState.Created };
    this.byId.set(id, session);
    const url = streamUrl(origin, subject, format);
    const source = { ordinal: 0, ...TRICK_PLAY, Value: url };
    // A channel's source comes with an empty list of assets, while other content stands under
    // `Asset` alone. Neither is used where a partner manages the content.
    const ownPlaylist = ChannelId ? { Channel: source, Asset: [] } : { Asset: source };
    return {
      Session: {
        id,
        State: session.state,
        Playlist: manager ? { RemoteAsset: remoteAsset(manager, url) } : ownPlaylist,
      },
    };
  }

  /** Tells what has become of it. One that was silent for long is forgotten. */
  keepAlive({ household, nowMs }: Inquiry, id: string): JsonRecord {
    // Only a session in state `Created` can be forgotten for its silence. One that `endAll` has
    // ended has no stream either, and without the test of its state it would vanish here before
    // the player could learn why. Once deleted, the id is refused by the next line like an unknown
    // one.
    if (this.byId.get(id)?.state === SessionState.Created && !household.hasStream(id, nowMs)) this.byId.delete(id);
    const { state } = this.require(household, id);
    // Counting again with the present time keeps the stream from lapsing. An ended session is not
    // counted, so that it takes up no place.
    if (state === SessionState.Created) household.countStream(id, nowMs);
    return { Session: { id, State: state } };
  }

  end({ household }: Inquiry, id: string): void {
    // Throws for an unknown id or another household's session, before anything is released.
    this.require(household, id);
    household.endStream(id);
    this.byId.delete(id);
  }

  /** All that are open. Clients learn of it when they next say that they go on. */
  endAll(state: SessionState): void {
    // Nothing is deleted: the entry has to stay so that the next `keepAlive` can tell the state.
    for (const [id, session] of this.byId) {
      session.state = state;
      session.household.endStream(id);
    }
  }

  /**
   * Includes sessions that were ended but not yet given back, which is why the state is told as
   * well.
   */
  list(): OpenSession[] {
    return Array.from(this.byId.values(), ({ household, subjectId, state }) => ({
      username: household.account.username,
      streamOf: subjectId,
      state,
    }));
  }

  /** Whose stream plays there, if it may. */
  findSubjectId(id: string): string | undefined {
    // An ended session gives undefined although it is still in the map, so that no key is given
    // for it.
    const session = this.byId.get(id);
    return session?.state === SessionState.Created ? session.subjectId : undefined;
  }

  private require(household: Household, id: string): Session {
    const session = this.byId.get(id);
    // Households are compared by identity, and another household's session is refused in the same
    // words as an unknown id.
    if (session?.household === household) return session;
    throw new Refusal(HttpStatus.BadRequest, 'No such session', QuorinInternalError.EInvalidSessionId);
  }
}

/** What a partner serves is described in the partner's own words. */
function remoteAsset(managedBy: ContentManager, PlaybackUrl: string): JsonRecord {
  const CustomParameters = [
    { type: CustomParameterType.Type, Value: RemoteAssetTypes.Media },
    { type: CustomParameterType.ContentType, Value: ToolboxContentType.Dash },
  ];
  return { managedBy, ordinal: 0, ...TRICK_PLAY, Content: [{ PlaybackUrl, CustomParameters }] };
}

interface Stream {
  readonly subject: StreamSubject;
  readonly format: StreamFormat;
  readonly manager?: ContentManager;
}

/**
 * Checks the place, then the content, then the right to it, and last whether there is anything to
 * play. The first check that fails gives the reason, so from abroad even an unknown id is refused
 * for the place.
 */
function requireStream(inquiry: Inquiry, contentId: string): Stream {
  const { household, nowMs, whereabouts } = inquiry;
  if (whereabouts !== 'home') {
    throw refuseStream('Not from this place', QuorinInternalError.EGeoLocationAccessFromLocationForbidden);
  }
  // `IN_SD` is taken out of the id for the catalogue only; a recording is looked up by the id as
  // it came. Recordings are read only if the catalogue has no match.
  const known = inquiry.catalogue.find(contentId.replace(IN_SD, ''));
  const recordings = known ? [] : household.recorder.getProgrammes(nowMs);
  const recording = recordings.find(({ id }) => id === contentId);
  const asset = known ?? recording?.event;
  if (!asset) throw new Refusal(HttpStatus.BadRequest, 'No such content', QuorinInternalError.EInvalidContentId);

  // For a recording `accessTo` is not asked, since it comes from the household's own recorder.
  if (!recording && accessTo(inquiry, asset).status !== Vrx8AccessStatus.Available) {
    const { EAccessEntitlementIssue, EAuthorizationNotEntitledToPayPerViewEvent } = QuorinInternalError;
    // Only a channel can be pay-per-view here, so anything else is refused for lack of
    // entitlement.
    const isPayPerView = asset.type === Vrx8AssetType.EpgStation && asset.isPayPerView;
    const reason = isPayPerView ? EAuthorizationNotEntitledToPayPerViewEvent : EAccessEntitlementIssue;
    throw refuseStream('The household doesn’t have it', reason);
  }
  // A recording plays what was recorded, and other content what it offers at this time. Either may
  // be undefined, which ends in the refusal at the bottom.
  const subject = recording ? recordedSubjectOf(recording) : subjectOf(asset, nowMs);
  // Only films can have a partner that manages them; for a recording the asset is its event, so
  // there is none.
  const manager = asset.type === Vrx8AssetType.Movie ? asset.manager : undefined;
  if (subject) return { subject, format: formatOf(asset), manager };
  const reason = QuorinInternalError.ESession5JIncompatibleContentDetected;
  throw new Refusal(HttpStatus.BadRequest, 'There is nothing to play', reason);
}

/** With the status of a refused token, by which some clients would take it for one if they didn't know the reason. */
function refuseStream(message: string, reason: QuorinInternalError): Refusal {
  return new Refusal(HttpStatus.Unauthorized, message, reason);
}
