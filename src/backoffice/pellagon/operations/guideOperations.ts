import type { GuideOperations } from '../../core/adapter/GuideOperations';
import { getEPG } from '../catalogue/guide';
import { channelsFromJson } from '../mappers/channelMapper';
import type { Operations } from '../PellagonAdapter';
import { command } from '../protocol/commands';

export const guideOperations: Operations<GuideOperations> = {
  async getChannels() {
    return channelsFromJson(await this.commands.ask(command('tv_get_channels')));
  },

  getEPG(request) {
    return getEPG(this, request);
  },

  isNpltvAvailable({ customProperties }) {
    return this.configuration.npltvEnabled && customProperties.domainProperties?.isPLTVAvailable === true;
  },

  getEntitledProducts() {
    return this.entitlements.getProducts();
  },
};
