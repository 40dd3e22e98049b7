import { forwardTo } from '../../../core/forwardTo';
import { idOf } from '../../../core/lenient';
import { EntitlementState } from '../../../model/media/mediaTypes';
import { EntitledProductObject } from '../../../model/media/Product';
import type { ProductObject } from '../../../model/media/ProductObject';
import type { GuideOperations } from '../../core/adapter/GuideOperations';
import { searchWhenLoaded } from '../../core/searchWhenLoaded';
import { loadDiscovery } from '../catalogue/loadDiscovery';
import { channelsFromJson, guideFromJson, locationsFromJson } from '../mappers/channelMapper';
import { itemsOf } from '../mappers/itemsOf';
import { productsFromJson } from '../mappers/productMapper';
import type { Operations } from '../QuorinAdapter';
import * as questions from '../queries/guide';

export const guideOperations: Operations<GuideOperations, 'isNpltvAvailable'> = {
  ...forwardTo(loadDiscovery, 'getRecommendations'),

  async getChannels() {
    return channelsFromJson(await this.requester.ask(questions.getChannels));
  },

  async getChannelsByIds(ids) {
    return channelsFromJson(await this.requester.ask(questions.getChannelsByIds(ids)));
  },

  async getChannelUrls() {
    return locationsFromJson(await this.requester.ask(questions.getChannelLocations));
  },

  async getEPG(request) {
    return guideFromJson(await this.requester.ask(questions.getGuide(request)));
  },

  async getPPVEventsState(events) {
    const answer = await this.requester.ask(questions.getPayPerViewProducts(events.map(({ id }) => id)));
    return itemsOf(answer, 'Events', 'Event').map((event) => ({
      id: idOf(event.id),
      products: productsFromJson(event),
    }));
  },

  search(query) {
    return searchWhenLoaded(
      loadDiscovery().then(({ PublisherSearchEngine }) => new PublisherSearchEngine(this)),
      query,
    );
  },

  async getEntitledProducts() {
    const products = productsFromJson(await this.requester.ask(questions.getEntitledProducts));
    // What was bought stays on the list when it is over.
    const isOver = ({ entitlementState }: ProductObject) => entitlementState === EntitlementState.NotEntitled;
    return products.filter((product) => !isOver(product)).map((product) => new EntitledProductObject(product));
  },
};
