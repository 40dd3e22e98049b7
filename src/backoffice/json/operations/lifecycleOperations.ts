import { Configuration } from '../../../app/config/Configuration';
import { laterCode } from '../../../core/loadCode';
import { PCType } from '../../../model/parental/ratings';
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
  BODependantFeatures.LicencesByTicket,
  BODependantFeatures.PhraseSearch,
  BODependantFeatures.ProfileDeletion,
  BODependantFeatures.PurchasePin,
  BODependantFeatures.Recommendations,
  BODependantFeatures.RemoveFromContinueWatching,
  BODependantFeatures.SelfService,
];

/** Its titles tell no ages: only a rating system can lock them. */
class Vrx8Configuration extends Configuration {
  override get parentalControlPolicy() {
    return this.supportedPCAuthorities.length > 0 ? PCType.RatingsBased : super.parentalControlPolicy;
  }
}

export const lifecycleOperations: Operations<LifecycleOperations, 'getKvoConfiguration' | 'sendLocation'> = {
  createConfiguration: () => new Vrx8Configuration(),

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
