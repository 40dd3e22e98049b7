import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { isTruthy } from '../../core/lists';
import { broadcastNowMs } from '../../core/serverClock';
import { modelContext } from '../../model/ModelContext';
import { ProductType } from '../../model/media/mediaTypes';
import { ProductObject } from '../../model/media/ProductObject';
import { DeviceManager } from '../../platform/DeviceManager';
import { adapterContext } from '../core/AdapterContext';
import { boProxy } from '../core/boProxy';
import type { CapabilityCache } from './CapabilityCache';
import type { QueryFacts } from './QueryFacts';

/** Each is read when a question needs it: some throw when that is too early. */
export function currentFacts(capabilities: CapabilityCache): QueryFacts {
  return {
    capabilities,
    get propertyLists() {
      return capabilities.propertyLists;
    },
    get nowMs() {
      return broadcastNowMs();
    },
    get customerId() {
      return boProxy.sso.getIdentity().id;
    },
    get profileId() {
      const { profileId } = adapterContext.viewer;
      if (profileId === undefined) throw new MWError(MWErrorType.InvalidParameter, 'Nobody has been chosen to watch');
      return profileId;
    },
    get deviceId() {
      return DeviceManager.getInstance().getId();
    },
    get language() {
      return adapterContext.language;
    },
    get hidesAdultContent() {
      return !adapterContext.viewer.showsAdultContent;
    },
    get lineUp() {
      const { lineUp } = adapterContext;
      return lineUp
        .getSortedChannelsIds()
        .map((id) => lineUp.getChannelById(id))
        .filter(isTruthy);
    },
    get subscriptionAliases() {
      return [...modelContext.catalog.entitledProducts.products.values()].flatMap(({ product }) =>
        product instanceof ProductObject && product.type === ProductType.Subscription && product.aliasId
          ? product.aliasId
          : [],
      );
    },
    get settings() {
      return adapterContext.settings;
    },
  };
}
