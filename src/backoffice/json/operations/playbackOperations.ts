import type { PlaybackOperations } from '../../core/adapter/PlaybackOperations';
import type { Operations } from '../Vrx8CatalogAdapter';

export const playbackOperations: Operations<PlaybackOperations> = {
  async createPlaybackSession(request) {
    return (await this.openTicketOffice()).create(request);
  },

  async renewPlaybackSession(request) {
    return (await this.openTicketOffice()).renew(request);
  },

  async keepAlivePlaybackSession(session, subject) {
    return (await this.openTicketOffice()).keepAlive(session, subject);
  },

  async deletePlaybackSession(session, subject) {
    return (await this.openTicketOffice()).delete(session, subject);
  },

  async geoLocationPlaybackCheck(subject) {
    return (await this.openTicketOffice()).checkLocation(subject);
  },
};
