import { Configuration } from '../../../app/config/Configuration';
import { laterCode } from '../../../core/loadCode';
import { deviceInfo } from '../../../platform/deviceInfo';
import type { LifecycleOperations } from '../../core/adapter/LifecycleOperations';
import { BODependantFeatures, BOEvent } from '../../core/backOfficeEvents';
import { boProxy } from '../../core/boProxy';
import { LaterPlaybackSessions } from '../../core/playback/LaterPlaybackSessions';
import { getToken } from '../../core/session';
import type { Operations } from '../Vrx8CatalogAdapter';

const loadSessionManager = laterCode(() => import('../tickets/Vrx8PlaybackSessionManager'));

const FEATURES: readonly BODependantFeatures[] = [
  BODependantFeatures.Consents,
  BODependantFeatures.Downloads,
  BODependantFeatures.Favorites,
  BODependantFeatures.GuestBrowsing,
  BODependantFeatures.LicencesByTicket,
  BODependantFeatures.OrderHistory,
  BODependantFeatures.PhraseSearch,
  BODependantFeatures.ProfileDeletion,
  BODependantFeatures.PurchasePin,
  BODependantFeatures.Recommendations,
  BODependantFeatures.RemoveFromContinueWatching,
  BODependantFeatures.SelfService,
  BODependantFeatures.Subscriptions,
  BODependantFeatures.Vouchers,
];

export const lifecycleOperations: Operations<LifecycleOperations, 'getKvoConfiguration' | 'sendLocation'> = {
  createConfiguration: () => new Configuration(),

  isFeatureSupported: (feature) => FEATURES.includes(feature),

  getPlaybackSessionManager() {
    return new LaterPlaybackSessions(
      loadSessionManager,
      ({ Vrx8PlaybackSessionManager }) => new Vrx8PlaybackSessionManager(this),
    );
  },

  async setParameters() {
    this.vrx8Requester.setUrl(await boProxy.sso.getBoUrl());
  },

  generateCpeId: () => deviceInfo.getUniqueId(),

  getToken() {
    return getToken((error) => this.notify(BOEvent.BOUnauthorized, error));
  },
};
