import type { ReceiverRole } from '../backoffice/core/BackOffice';
import { boProxy } from '../backoffice/core/boProxy';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import { asyncStorage } from '../platform/asyncStorage';
import { DeviceManager } from '../platform/DeviceManager';
import { drmFactory } from '../playback/drm/drmFactory';
import { CacheType } from '../services/catalog/catalogEvents';

const CAST_ID_KEY = 'Chromecast-CastId';

/** What the sender tells of its viewer. */
export interface CastReceiverOptions extends ReceiverRole {
  readonly customerId?: string;
  readonly deviceId?: string;
  readonly profileId?: string;
  readonly mainProfileId?: string;
  readonly simSubRegionId?: string;
}

/** A receiver has nobody to ask: it takes the sender's account, device and profile as they are. */
export async function adoptSender(options: CastReceiverOptions): Promise<void> {
  const { bo, customer, catalog } = mw;
  const { isAnonymous, profileId, mainProfileId } = options;
  DeviceManager.getInstance().setId(options.deviceId || boProxy.bo.generateCpeId());
  await bo.setParameters();
  if (isAnonymous) await customer.work.run((work) => work.baseAnonymousInitialize());
  else if (profileId) await customer.work.run((work) => work.baseInitalize(profileId, mainProfileId));
  if (customer.currentProfile) mw.language.uiLanguage = customer.currentProfile.uiLanguage;
  if (options.simSubRegionId) customer.setRegionId(options.simSubRegionId);
  DeviceManager.getInstance().setCastId(await fetchCastId());
  await drmFactory.initialize();
  // A film plays without the channels.
  await catalog
    .refreshCache(CacheType.Channels, CacheType.Products)
    .catch((error) => Log.error('MW', 'Refresh catalog cache failed', error));
}

async function fetchCastId(): Promise<string> {
  const stored = await asyncStorage.getVolatileItem(CAST_ID_KEY);
  if (stored) return stored;
  const castId = boProxy.bo.generateCpeId();
  await asyncStorage.setVolatileItem(CAST_ID_KEY, castId);
  return castId;
}
