import { BODependantFeatures } from '../../../backoffice/core/backOfficeEvents';
import type { Configuration } from '../Configuration';

/** Channels, the guide and its cache. */
export const guide = {
  epgCacheTimespansCleanupTimeout: ['EPG.EPGCacheTimespansCleanupTimeoutSeconds', 'seconds', 3],
  epgCacheRefreshChunkNumber: ['EPG.EPGCacheRefreshChunkNumber', 'count', 3],
  epgCacheChunkRequestsWhenRefreshing: ['EPG.EPGCacheChunkRequestsWhenRefreshing', 'flag', false],
  epgCacheKeepEventsInTimespans: ['EPG.EPGCacheKeepEventsInTimespans', 'count', 6000],
  epgCacheChannelsChunkSize: ['EPG.EPGCacheChannelsChunkSize', 'count', 6],
  epgCacheMaxEventsInTimespans: ['EPG.EPGCacheMaxEventsInTimespans', 'count', 10_000],
  epgCacheMaxChannelHoursPerChunk: ['EPG.EPGCacheMaxChannelHoursPerChunk', 'count', 300],
  epgCacheMaxConcurrentRequestsWhenRefreshing: ['EPG.EPGCacheMaxConcurrentRequestsWhenRefreshing', 'count', 1],
  epgCacheLifetimeHours: ['EPG.EPGCacheTimespanLifetimeHours', 'hours', 6],
  epgCacheTimespanSize: ['EPG.EPGCacheTimespanSize', 'hours', 6],
  ppvCacheLifeTime: ['EPG.PPVCacheLifeTime', 'milliseconds', 3600],
  epgChannelRefreshInterval: ['EPG.ChannelRefreshInterval', 'minutes', 360],
  epgPastRange: ['EPG.EPGPastRange', 'days', 14],
  epgFutureRange: ['EPG.EPGFutureRange', 'days', 21],
  epgStartLiveEventOnPress: ['EPG.EPGStartLiveEventOnPress', 'flag', true],

  forceDefaultChannel: ['EPG.ForceDefaultChannel', 'flag', false],
  defaultChannelID: ['EPG.DefaultChannelID', 'text', ''],
  channelLocationsForAllAppsEnabled: ['Playback.EnabledChannelLocationsForAllApps', 'flag', false],
  favoriteChannelsSupported: (settings: Configuration) => settings.isFeatureBOSupported(BODependantFeatures.Favorites),
  epgFilteringSwitchedOn: ['EPG.EPGChannelsFilteringEnabled', 'flag', false],
  isEPGFilteringEnabled: (settings: Configuration) =>
    settings.epgFilteringSwitchedOn && settings.isFeatureBOSupported(BODependantFeatures.EPGFiltering),
  EPGFilteringClassificationSchema: ['EPG.EPGFilteringClassificationSchema', 'text', ''],
  unsubscribedChannelsSwitchedOn: ['EPG.EPGShowUnsubscribedChannels', 'flag', false],
  isEPGShowUnsubscribedChannelsEnabled: (settings: Configuration) =>
    settings.unsubscribedChannelsSwitchedOn &&
    settings.isFeatureBOSupported(BODependantFeatures.EPGShowUnsubscribedChannels),
  /** For each device type, the back office's device types whose virtual channels it may show. */
  virtualChannels: [
    'VirtualChannels',
    'section',
    {
      DeviceTypesMapping: {
        'android-tv': [],
        'android-mobile': [],
        'android-tablet': [],
        ipad: [],
        iphone: [],
        tvos: [],
        web: [],
        phonebrowser: [],
        tabletbrowser: [],
        tizen: [],
        lgwebos: [],
      },
    },
    { DeviceTypesMapping: { '*': [''] } },
  ],
} as const;
