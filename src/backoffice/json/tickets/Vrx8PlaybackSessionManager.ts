/*
 * Connects the player's session management with the ticket requests of the adapter. Media can be
 * offered ahead: its ticket is fetched without counting a stream, and accepting the offer creates
 * the session from that same ticket. Without an offer, creating a session fetches a ticket of its
 * own. The timers of a session start once it is fully built.
 */
import { Log } from '../../../core/log';
import type { PlaybackAsset, PlaybackSession } from '../../core/playback/PlaybackSession';
import type { PlaybackRequest, RenewalRequest, SessionOffer } from '../../core/playback/PlaybackSessionManager';
import { PlaybackSessionManager } from '../../core/playback/PlaybackSessionManager';
import type { PlaybackOperations } from './PlaybackOperations';
import { PlaybackSessionVrx8 } from './PlaybackSessionVrx8';

const TAG = 'Vrx8PlaybackSessionManager';

export class Vrx8PlaybackSessionManager extends PlaybackSessionManager {
  constructor(private readonly adapter: PlaybackOperations & { openTicketOffice(): Promise<unknown> }) {
    super();
  }

  override warmUp(): void {
    this.adapter.openTicketOffice().catch((error) => Log.warn(TAG, 'Could not warm up', error));
  }

  async renewPlaybackSession({ media, playable, session }: RenewalRequest): Promise<PlaybackSession> {
    const { assets } = await this.adapter.renewPlaybackSession({ assetId: media.id, id: playable.getId() });
    const current = session.getCurrentAsset();
    // The current asset is changed in place, and only in these two fields. Its address and stream
    // id must stay, because the running playback and its counted stream belong to them. The caller
    // still has to call refresh to set the timer anew.
    current.ticket = assets[0]?.ticket;
    current.ticketExpiration = assets[0]?.ticketExpiration;
    return session;
  }

  override async offerSession(request: PlaybackRequest): Promise<SessionOffer | undefined> {
    const { media, playable, offline = false, isAhead } = request;
    // A playable with its own address needs no ticket, so there is nothing to offer.
    if (playable.getUrl()) return undefined;
    const id = playable.getId();
    // A renewal is a ticket whose stream is not counted.
    const { assets } = await this.adapter.renewPlaybackSession({ assetId: media.id, id, offline, isAhead });
    const [asset] = assets;
    // Passing the asset on spares a second ticket request; the stream is counted on acceptance,
    // not before.
    return asset && { sessionId: id, asset, accept: () => this.createPlaybackSession(request, asset) };
  }

  protected async createPlaybackSession(
    { media, playable, offline }: PlaybackRequest,
    asset?: PlaybackAsset,
  ): Promise<PlaybackSession> {
    const id = playable.getId();
    const data = await this.adapter.createPlaybackSession({ assetId: media.id, id, offline, asset });
    const session = new PlaybackSessionVrx8(this.adapter, id, data);
    session.start({ offline });
    return session;
  }
}
