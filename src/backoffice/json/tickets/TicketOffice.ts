/*
 * Obtains tickets and keeps the count of the account's playing streams in step with them. Creating
 * a session fetches a ticket, or takes the one at hand, and then claims a place for its stream; a
 * renewal or a download leaves the count alone. Ends of streams go through one shared
 * StreamEndings, which is also consulted when a new stream needs a place. Requests that may be
 * refused for the viewer's location share one path, so that such a refusal is announced in the
 * same way for tickets and checks.
 */
import { isErrorOfType, MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import type { LiveEventsStatuses } from '../../../model/media/LiveEventObject';
import { adapterContext } from '../../core/AdapterContext';
import { mayBeDone } from '../../core/errorKinds';
import type { JsonRequest } from '../../core/http/JsonRequest';
import type { PlaybackAsset, PlaybackSession, PlaybackSessionData } from '../../core/playback/PlaybackSession';
import type { CountedStream } from '../../core/playback/StreamEndings';
import { StreamEndings } from '../../core/playback/StreamEndings';
import { isForbidden } from '../../core/retype';
import { fetchClientMetadata } from '../clientMetadata';
import { handleConcurrencyControlError, handleSessionError } from '../errors/sessionErrors';
import { liveEventsStatusesFromJson } from '../mappers/liveStatusMapper';
import { playbackAssetFromJson } from '../mappers/SessionMapper';
import { Vrx8Api } from '../requests/Vrx8Api';
import type { Vrx8Requester } from '../requests/Vrx8Requester';
import type { TicketRequest, TicketSubject } from './PlaybackOperations';

const TAG = 'TicketOffice';

/** Fetches playback tickets, and tells the concurrency control which streams are playing. */
export class TicketOffice {
  /**
   * The arrow reads the requester when a stream is ended, not while this field is being set up.
   */
  private readonly endings = new StreamEndings((stream) =>
    this.requester.sendRequest(Vrx8Api.deletePlaybackSession(stream)),
  );

  constructor(
    private readonly requester: Vrx8Requester,
    private readonly onLocationForbidden: () => void,
  ) {}

  /** Finding out the device's DRM systems takes a while, which the first playback should not have to wait for. */
  prepare(): void {
    fetchClientMetadata().catch((error) => Log.warn(TAG, 'The client metadata is not known yet', error));
    this.endings.resume();
  }

  /** The viewer's session has ended. */
  close(): void {
    this.endings.pause();
  }

  async create({ assetId, offline = false, asset: atHand }: TicketRequest): Promise<PlaybackSessionData> {
    // Read before its stream is counted: a useless ticket must not hold one of the account's places.
    const asset = atHand ?? (await this.fetchTicket(assetId, offline));
    // Downloads skip the count, and so are accepted without a stream id.
    if (!offline) await this.sendConcurrencyControl(asset, assetId);
    return { id: assetId, assets: [asset] };
  }

  /**
   * The new ticket may name another stream, but nothing is counted here; taking over the right
   * fields is left to the caller.
   */
  async renew({ assetId, offline, isAhead }: TicketRequest): Promise<PlaybackSessionData> {
    return { id: assetId, assets: [await this.fetchTicket(assetId, offline, isAhead)] };
  }

  async keepAlive(session: PlaybackSession, { assetId }: TicketSubject): Promise<void> {
    await this.requester.sendRequest(Vrx8Api.keepAlivePlaybackSession(streamOf(session.getCurrentAsset(), assetId)));
  }

  async checkLocation({ assetId }: TicketSubject): Promise<void> {
    await this.askLeave(Vrx8Api.geoLocationPlaybackCheck(assetId));
  }

  /** Rejects only for a stream that was never counted. */
  async delete(session: PlaybackSession, { assetId }: TicketSubject): Promise<void> {
    await this.endings.end(streamOf(session.getCurrentAsset(), assetId));
  }

  /** Whether these events are on air, which their schedule only foretells. */
  async fetchLiveStatuses(ids: readonly string[]): Promise<LiveEventsStatuses> {
    const request = Vrx8Api.getLiveEventsStatuses(ids, await fetchClientMetadata());
    return liveEventsStatusesFromJson(await this.requester.sendRequest(request));
  }

  private async fetchTicket(assetId: string, offline?: boolean, isAhead?: boolean): Promise<PlaybackAsset> {
    const request = Vrx8Api.createPlaybackSession(assetId, offline, await fetchClientMetadata());
    // The clock is read after the answer has arrived, so a lifetime of 3600 seconds runs from that
    // moment and not from the sending.
    return playbackAssetFromJson(await this.askLeave(request, isAhead), Date.now());
  }

  /**
   * A refused location is announced and still rethrown, so the caller fails as well. Tickets
   * fetched ahead stay silent, since the viewer hasn't asked for that media. Location checks pass
   * no flag and therefore do announce.
   */
  private async askLeave(request: JsonRequest, isAhead = false): Promise<unknown> {
    try {
      return await this.requester.sendRequest(request).catch(handleSessionError);
    } catch (error) {
      if (!isAhead && isErrorOfType(error, MWErrorType.PlaybackLocationForbidden)) this.onLocationForbidden();
      throw error;
    }
  }

  private async sendConcurrencyControl(asset: PlaybackAsset, assetId: string): Promise<void> {
    // This comes before the guest check, so a guest's ticket without a stream id is refused too.
    if (!asset.streamId) {
      const message = `No streamId in received ticket for asset ${assetId}`;
      Log.error(TAG, message);
      throw new MWError(MWErrorType.PlaybackSessionError, message);
    }
    if (adapterContext.viewer.isGuest) {
      return Log.info(TAG, 'createPlaybackSession: ConcurrencyControl is disabled for anonymous customer');
    }
    const stream = streamOf(asset, assetId);
    // A function and not a request already sent, because the attempt may have to be repeated: when
    // a refusal meets an earlier end that is still unsent, that end goes first and the place is
    // asked for again.
    const count = () => this.requester.sendRequest(Vrx8Api.sendConcurrencyControl(stream));
    try {
      await this.endings.takePlace(count, isForbidden);
      // Recorded after the place is granted, so a refused stream is not taken for a playing one.
      this.endings.begin(stream);
    } catch (error) {
      // It may count all the same, and nobody gets a session to end.
      if (mayBeDone(error)) void this.endings.end(stream);
      // Has to throw, or create would go on to return a session for a stream without a place.
      handleConcurrencyControlError(error);
    }
  }
}

/**
 * Throws for a ticket without a stream, which is how ending a download comes to reject.
 */
function streamOf({ streamId }: PlaybackAsset, assetId: string): CountedStream {
  if (!streamId) throw new MWError(MWErrorType.InvalidParameter, 'Empty streamId');
  return { streamId, assetId, deviceId: adapterContext.viewer.deviceId };
}
