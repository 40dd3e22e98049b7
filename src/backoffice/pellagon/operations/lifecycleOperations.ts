import { isErrorOfType, MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { Fields } from '../../../core/lenient';
import { laterCode } from '../../../core/loadCode';
import { Log } from '../../../core/log';
import { steadyNowMs } from '../../../core/steadyClock';
import { adapterContext } from '../../core/AdapterContext';
import type { KvoConfiguration, LifecycleOperations } from '../../core/adapter/LifecycleOperations';
import { BODependantFeatures, BOEvent } from '../../core/backOfficeEvents';
import { boProxy } from '../../core/boProxy';
import { LaterPlaybackSessions } from '../../core/playback/LaterPlaybackSessions';
import { getToken } from '../../core/session';
import type { Operations } from '../PellagonAdapter';
import { command } from '../protocol/commands';
import { QdxFeature, SupportedQdxUserPropertyKey } from '../protocol/vocabulary';
import { kvoConfigurationFromJson } from '../settings/kvoConfiguration';
import { userPropertiesFromJson } from '../settings/UserProperties';

const loadSessionManager = laterCode(() => import('../sessions/LeaseSessionManager'));

const FEATURES: readonly BODependantFeatures[] = [
  BODependantFeatures.DetailsOnOnePage,
  BODependantFeatures.EPGShowUnsubscribedChannels,
  BODependantFeatures.Favorites,
  BODependantFeatures.LockedItemsHidden,
  BODependantFeatures.OutlinedTags,
  BODependantFeatures.ProfileDeletion,
  BODependantFeatures.PurchasesOnBill,
  BODependantFeatures.RecordingsByNameAndExpiry,
  BODependantFeatures.RemoveFromContinueWatching,
  BODependantFeatures.SeriesGuardTimesFixed,
  BODependantFeatures.SeriesRecordedFromOneChannel,
  BODependantFeatures.SeriesRecordedWithoutSeasons,
  BODependantFeatures.SharedLists,
];

export const lifecycleOperations: Operations<LifecycleOperations, 'sendLocation'> = {
  createConfiguration() {
    return this.configuration;
  },

  isFeatureSupported(feature) {
    if (feature === BODependantFeatures.PVR) return this.entitlements.hasFeature(QdxFeature.NetworkRecordings);
    // Also where reports are switched off: the operator may want them later, and the client asks for that.
    if (feature === BODependantFeatures.KvoConfiguration) return this.kvoConfiguration !== undefined;
    return FEATURES.includes(feature) && !(feature === BODependantFeatures.ProfileDeletion && this.keepsAllProfiles);
  },

  getPlaybackSessionManager() {
    return new LaterPlaybackSessions(loadSessionManager, ({ LeaseSessionManager }) => new LeaseSessionManager(this));
  },

  async setParameters() {
    try {
      this.commands.setUrl(await boProxy.sso.getBoUrl());
    } catch (error) {
      if (!isErrorOfType(error, MWErrorType.NotConfigured)) throw error;
      return Log.warn('PellagonAdapter', 'BO URL not present, assuming device not registered');
    }
    const [properties, { ratings }] = await Promise.all([
      this.commands.ask(command('act_userprop_find', Object.values(SupportedQdxUserPropertyKey))),
      this.commands.ask(command('get_ratings_list')),
      this.entitlements.refresh(),
    ]);
    this.userProperties = userPropertiesFromJson(properties);
    this.kvoConfiguration = readKvoConfiguration(properties);
    this.configuration.setRatings(ratings);
    this.recordings.setUrl(this.userProperties.recordingsUrl);
    this.recordingSearch.setUrl(this.userProperties.recordingSearchUrl);
  },

  async getKvoConfiguration() {
    const { kvoConfiguration } = this;
    if (!kvoConfiguration || kvoConfiguration.expiresAtMs <= steadyNowMs()) {
      const properties = await this.commands.ask(
        command('act_userprop_find', [SupportedQdxUserPropertyKey.KvoEndpoint]),
      );
      this.kvoConfiguration = readKvoConfiguration(properties);
    }
    if (this.kvoConfiguration) return this.kvoConfiguration;
    throw new MWError(MWErrorType.BOUnavailableError, 'KVO endpoint is not available');
  },

  generateCpeId: () => boProxy.sso.getDevicePublicId(),

  getToken() {
    return getToken((error) => this.notify(BOEvent.BOUnauthorized, error));
  },
};

function readKvoConfiguration(properties: Fields): KvoConfiguration | undefined {
  return kvoConfigurationFromJson(properties, adapterContext.settings.environment.Tenant ?? '', steadyNowMs());
}
