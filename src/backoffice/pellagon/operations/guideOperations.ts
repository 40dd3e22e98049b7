import type { GuideOperations } from '../../core/adapter/GuideOperations';
import { searchWhenLoaded } from '../../core/searchWhenLoaded';
import { getEPG } from '../catalogue/guide';
import { loadDiscovery } from '../catalogue/loadDiscovery';
import { channelsFromJson } from '../mappers/channelMapper';
import type { Operations } from '../PellagonAdapter';
import { command } from '../protocol/commands';

type LeftOut = 'getChannelsByIds' | 'getPPVEventsState' | 'getRecommendations';

export const guideOperations: Operations<GuideOperations, LeftOut> = {
  async getChannels() {
    return channelsFromJson(await this.commands.ask(command('tv_get_channels')));
  },

  /** Streams come with the channels. */
  getChannelUrls: async () => new Map(),

  getEPG(request) {
    return getEPG(this, request);
  },

  isNpltvAvailable({ customProperties }) {
    return this.configuration.npltvEnabled && customProperties.domainProperties?.isPLTVAvailable === true;
  },

  search(query) {
    return searchWhenLoaded(
      loadDiscovery().then(({ PellagonSearchEngine }) => new PellagonSearchEngine(this)),
      query,
    );
  },

  getEntitledProducts() {
    return this.entitlements.getProducts();
  },
};
