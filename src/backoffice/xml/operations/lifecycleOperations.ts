import { Configuration } from '../../../app/config/Configuration';
import { isNotSupportedError } from '../../../core/errors';
import { laterCode } from '../../../core/loadCode';
import { PCType } from '../../../model/parental/ratings';
import { DeviceIdType } from '../../../platform/appConfig';
import { deviceInfo } from '../../../platform/deviceInfo';
import { getPlatformFeatures } from '../../../platform/platformFeatures';
import type { LifecycleOperations } from '../../core/adapter/LifecycleOperations';
import { BODependantFeatures, BOEvent } from '../../core/backOfficeEvents';
import { boProxy } from '../../core/boProxy';
import { generateSHA1DeviceId } from '../../core/deviceIdentifiers';
import { LaterPlaybackSessions } from '../../core/playback/LaterPlaybackSessions';
import { getToken } from '../../core/session';
import {
  ContinueWatchingAction,
  ProductAction,
  RecordingArguments,
  RecordingsAction,
  Relations,
} from '../protocol/vocabulary';
import type { Capabilities } from '../QueryFacts';
import type { Operations } from '../QuorinAdapter';
import { sendLocation } from '../queries/account';

const loadSessionManager = laterCode(() => import('../sessions/SessionManager'));

/** By what the back office must offer. What isn't listed is never supported. */
const FEATURES: Readonly<Partial<Record<BODependantFeatures, (offered: Capabilities) => boolean>>> = {
  [BODependantFeatures.Consents]: () => true,
  [BODependantFeatures.EPGFiltering]: () => true,
  [BODependantFeatures.OrderHistory]: () => true,
  [BODependantFeatures.ProfileDeletion]: () => true,
  [BODependantFeatures.PVR]: () => true,
  [BODependantFeatures.ProfilePins]: () => true,
  [BODependantFeatures.Recommendations]: () => true,
  [BODependantFeatures.Favorites]: (offered) => offered.hasRelation('Root', Relations.Favorites),
  [BODependantFeatures.PhraseSearch]: (offered) => offered.isFeatureSupported('PhraseSearch'),
  [BODependantFeatures.RemoveFromContinueWatching]: (offered) =>
    offered.isActionSupported('Title', ContinueWatchingAction.SetContinueWatchingRestriction),
  [BODependantFeatures.PurchasePin]: () => boProxy.sso.isPurchasePinSupported(),
  [BODependantFeatures.PurchasesOnBill]: (offered) => offered.isActionSupported('Product', ProductAction.Purchase),
  [BODependantFeatures.SeriesPVRSeedSeasonSelection]: (offered) =>
    offered.isActionArgumentSupported('Series', RecordingsAction.Record, RecordingArguments.SeedSeriesNumber),
};

/** Its ratings tell ages, which lock where the operator names no rating system. */
class QuorinConfiguration extends Configuration {
  override get parentalControlPolicy() {
    return this.supportedPCAuthorities.length > 0 ? super.parentalControlPolicy : PCType.AgeBased;
  }
}

export const lifecycleOperations: Operations<LifecycleOperations, 'getKvoConfiguration'> = {
  createConfiguration: () => new QuorinConfiguration(),

  isFeatureSupported(feature) {
    return FEATURES[feature]?.(this.capabilities) ?? false;
  },

  getPlaybackSessionManager() {
    return new LaterPlaybackSessions(loadSessionManager, ({ SessionManager }) => {
      const manager = new SessionManager(this);
      this.cleanups.push(() => manager.close());
      return manager;
    });
  },

  async setParameters() {
    this.requester.setUrl(await boProxy.sso.getBoUrl());
    await this.capabilities.prepare();
  },

  generateCpeId() {
    try {
      return boProxy.sso.getDevicePublicId();
    } catch (error) {
      if (!isNotSupportedError(error)) throw error;
      const id = deviceInfo.getUniqueId();
      return getPlatformFeatures().DeviceId === DeviceIdType.EthernetMacAddress ? id : generateSHA1DeviceId(id);
    }
  },

  getToken() {
    return getToken((error) => this.notify(BOEvent.BOUnauthorized, error));
  },

  async sendLocation() {
    await this.requester.ask(sendLocation);
  },
};
