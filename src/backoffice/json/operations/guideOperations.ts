import { SearchSource } from '../../../model/catalog/search';
import { adapterContext } from '../../core/AdapterContext';
import type { GuideOperations } from '../../core/adapter/GuideOperations';
import { searchWhenLoaded } from '../../core/searchWhenLoaded';
import { getChannelsByIds } from '../catalogue/assets';
import { loadDiscovery } from '../catalogue/loadDiscovery';
import { channelsFromJson, eventsFromJson } from '../mappers/ChannelMapper';
import { Vrx8Api } from '../requests/Vrx8Api';
import type { Operations } from '../Vrx8CatalogAdapter';

export const guideOperations: Operations<GuideOperations, 'isNpltvAvailable'> = {
  async getChannels() {
    return channelsFromJson(await this.vrx8Requester.sendRequest(Vrx8Api.getChannels(adapterContext.language)));
  },

  getChannelsByIds(ids) {
    return getChannelsByIds(this, ids);
  },

  /** Streams come with their tickets. */
  getChannelUrls: async () => new Map(),

  async getEPG({ channels, startTime, endTime }) {
    const stationIds = channels.map((channel) => channel.id);
    return eventsFromJson(await this.vrx8Requester.sendRequest(Vrx8Api.getEPG(stationIds, startTime, endTime)));
  },

  getPPVEventsState: async () => [],

  /** This back office tells the right to an asset with the asset, and has no list of products for it. */
  getEntitledProducts: async () => [],

  search(query) {
    const engine = loadDiscovery().then(({ Vrx8SearchEngine }) => new Vrx8SearchEngine(this));
    // It records nothing.
    const sources = query.sources.filter((source) => source !== SearchSource.Pvr);
    return searchWhenLoaded(engine, { ...query, sources });
  },

  /** Only more of something, so a row of a page stays empty. */
  async getRecommendations(query) {
    return query.media ? (await loadDiscovery()).getMoreLikeThis(this, query.media, query) : [];
  },
};
