import type { PlaybackOperations } from '../../core/adapter/PlaybackOperations';
import type { Operations } from '../Vrx8CatalogAdapter';

export const playbackOperations: Operations<PlaybackOperations> = {
  createPlaybackSession(request) {
    return this.tickets.create(request);
  },

  renewPlaybackSession(request) {
    return this.tickets.renew(request);
  },

  keepAlivePlaybackSession(session, subject) {
    return this.tickets.keepAlive(session, subject);
  },

  deletePlaybackSession(session, subject) {
    return this.tickets.delete(session, subject);
  },

  geoLocationPlaybackCheck(subject) {
    return this.tickets.checkLocation(subject);
  },
};
