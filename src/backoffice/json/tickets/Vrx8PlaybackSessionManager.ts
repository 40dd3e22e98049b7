import type { PlaybackOperations } from '../../core/adapter/PlaybackOperations';
import type { PlaybackSession } from '../../core/PlaybackSession';
import type { PlaybackRequest, RenewalRequest } from '../../core/PlaybackSessionManager';
import { PlaybackSessionManager } from '../../core/PlaybackSessionManager';
import { PlaybackSessionVrx8 } from './PlaybackSessionVrx8';

export class Vrx8PlaybackSessionManager extends PlaybackSessionManager {
  constructor(private readonly adapter: PlaybackOperations) {
    super();
  }

  async renewPlaybackSession({ media, playable, session }: RenewalRequest): Promise<PlaybackSession> {
    const { assets } = await this.adapter.renewPlaybackSession({ assetId: media.id, id: playable.getId() });
    const current = session.getCurrentAsset();
    current.ticket = assets[0]?.ticket;
    current.ticketExpiration = assets[0]?.ticketExpiration;
    return session;
  }

  protected async createPlaybackSession({ media, playable, offline }: PlaybackRequest): Promise<PlaybackSession> {
    const id = playable.getId();
    const data = await this.adapter.createPlaybackSession({ assetId: media.id, id, offline });
    const session = new PlaybackSessionVrx8(this.adapter, id, data);
    session.start({ offline });
    return session;
  }
}
