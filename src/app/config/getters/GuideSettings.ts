/*
 * Gives the guide's settings: how its cache is cut into chunks and timespans, how far it reaches
 * and which channels it offers. Most getters pass on one key of the EPG section. Where a feature
 * also depends on the back office, the getter asks `isFeatureBOSupported` as well, so its answer
 * can change with the chosen back office although the tree stays the same.
 */
import { BODependantFeatures } from '../../../backoffice/core/backOfficeEvents';
import { InterfaceSettings } from './InterfaceSettings';

/** Channels, the guide and its cache. */
export abstract class GuideSettings extends InterfaceSettings {
  get epgCacheCircularLoading() {
    return this.tree.EPG.EPGCacheAllowEPGCircularLoading;
  }

  /**
   * In seconds, as the key says, though the getter's name drops the unit; `ppvCacheLifeTime` below
   * is in milliseconds.
   */
  get epgCacheTimespansCleanupTimeout() {
    return this.tree.EPG.EPGCacheTimespansCleanupTimeoutSeconds;
  }

  get epgCacheRefreshChunkNumber() {
    return this.tree.EPG.EPGCacheRefreshChunkNumber;
  }

  get epgCacheChunkRequestsWhenRefreshing() {
    return this.tree.EPG.EPGCacheChunkRequestsWhenRefreshing;
  }

  get epgCacheKeepEventsInTimespans() {
    return this.tree.EPG.EPGCacheKeepEventsInTimespans;
  }

  get epgCacheChannelsChunkSize() {
    return this.tree.EPG.EPGCacheChannelsChunkSize;
  }

  get epgCacheMaxEventsInTimespans() {
    return this.tree.EPG.EPGCacheMaxEventsInTimespans;
  }

  get epgCacheMaxChannelHoursPerChunk() {
    return this.tree.EPG.EPGCacheMaxChannelHoursPerChunk;
  }

  get epgCacheMaxConcurrentRequestsWhenRefreshing() {
    return this.tree.EPG.EPGCacheMaxConcurrentRequestsWhenRefreshing;
  }

  get epgCacheLifetimeHours() {
    return this.tree.EPG.EPGCacheTimespanLifetimeHours;
  }

  get epgCacheTimespanSize() {
    return this.tree.EPG.EPGCacheTimespanSize;
  }

  /** In milliseconds. */
  get ppvCacheLifeTime() {
    return this.tree.EPG.PPVCacheLifeTime;
  }

  get epgChannelRefreshInterval() {
    return this.tree.EPG.ChannelRefreshInterval;
  }

  get epgPastRange() {
    return this.tree.EPG.EPGPastRange;
  }

  get epgFutureRange() {
    return this.tree.EPG.EPGFutureRange;
  }

  get forceDefaultChannel() {
    return this.tree.EPG.ForceDefaultChannel;
  }

  get epgStartLiveEventOnPress() {
    return this.tree.EPG.EPGStartLiveEventOnPress;
  }

  get isEPGFilteringEnabled(): boolean {
    // Both must agree. With the operator's switch on but no back office chosen, the result is
    // false; with the switch off, the back office isn't asked.
    return this.tree.EPG.EPGChannelsFilteringEnabled && this.isFeatureBOSupported(BODependantFeatures.EPGFiltering);
  }

  get isEPGShowUnsubscribedChannelsEnabled(): boolean {
    return (
      this.tree.EPG.EPGShowUnsubscribedChannels &&
      this.isFeatureBOSupported(BODependantFeatures.EPGShowUnsubscribedChannels)
    );
  }

  get favoriteChannelsSupported(): boolean {
    // There is no operator's switch for this one: the back office alone decides.
    return this.isFeatureBOSupported(BODependantFeatures.Favorites);
  }

  get channelLocationsForAllAppsEnabled() {
    return this.tree.Playback.EnabledChannelLocationsForAllApps;
  }

  get virtualChannels() {
    // The whole section, not a copy. A caller that changed it would change what later readers see.
    return this.tree.VirtualChannels;
  }
}
