/*
 * Defines the settings for search, watchlist, recommendations, films and live events. Most are
 * read straight from the configuration tree, with a fallback for a key that no layer gives. The
 * functions either ask what the back office supports or derive a value from another setting: the
 * live window's fallback of 30 minutes, for example, becomes 1,800,000 milliseconds. Such a
 * function follows its source setting, so changing the configured key changes both.
 */
import { BODependantFeatures } from '../../../backoffice/core/backOfficeEvents';
import { MINUTE_MS } from '../../../core/time';
import type { Configuration } from '../Configuration';

/** Search, the viewer's lists, recommendations, films and live events. */
export const catalog = {
  searchAsYouTypeResultsLimit: ['Search.SearchAsYouTypeResultsLimit', 'count', 20],
  searchMinimumLength: ['Search.SearchMinimumLength', 'count', 4],
  searchShowRecordingsInTV: ['Search.ShowRecordingsInTv', 'flag', true],
  enabledRelevanceSorting: ['Search.EnabledRelevanceSorting', 'flag', true],
  areSearchFiltersEnabled: ['Search.SearchFiltersEnabled', 'flag', true],
  searchTabs: ['Search.SearchTabs', 'texts', ['all', 'channels', 'movies', 'tv']],

  enabledWatchlist: ['Watchlist.EnabledWatchlist', 'flag', true],
  watchlistEventsLimit: ['Watchlist.WatchListEventsLimit', 'count', 100],
  watchlistMinSortTimeout: ['Watchlist.WatchListMinSortTimeout', 'minutes', 2],
  watchlistTabs: ['Watchlist.WatchlistTabs', 'texts', ['series', 'movies', 'tv']],
  // No key in the files can switch this on or off; it follows the back office alone.
  enabledContinueWatchingManagement: (settings: Configuration) =>
    settings.isFeatureBOSupported(BODependantFeatures.RemoveFromContinueWatching),
  // Also decided by the back office alone, independently of enabledWatchlist.
  areListsShared: (settings: Configuration) => settings.isFeatureBOSupported(BODependantFeatures.SharedLists),

  // Says nothing about moreLikeThisFromBO, which is a separate flag, so a caller that needs both
  // must ask both.
  recommendationsSupported: (settings: Configuration) =>
    settings.isFeatureBOSupported(BODependantFeatures.Recommendations),
  moreLikeThisFromBO: ['Recommendations.EnableMoreLikeThisFromBO', 'flag', true],
  epgRecommendationsSorting: ['Recommendations.EPGRecommendationsSorting', 'text', 'Shuffle'],
  // The comparison is exact, so "shuffle" in lower case counts as not shuffled. Without a
  // configured value the fallback "Shuffle" makes this true.
  epgRecommendationsShuffled: (settings: Configuration) => settings.epgRecommendationsSorting === 'Shuffle',
  vodRecommendationsFilter: ['Recommendations.VODRecommendationsFilter', 'text', ''],

  vodEnabledContainsContentViewableOnCpe: ['VOD.EnabledContainsContentViewableOnCpe', 'flag', false],
  isLazyEntitlementCheckEnabled: ['VOD.EnabledLazyEntitlementCheck', 'flag', false],
  areVodFiltersEnabled: ['VOD.EnabledVodFilters', 'flag', false],
  enabledSendingParamsIncludingTvSeries: ['VOD.EnabledSendingParamsIncludingTvSeries', 'flag', false],

  liveEventDefaultDurationInMins: ['LiveEvent.DefaultDuration', 'minutes', 120],
  liveEventLiveTimeWindowInMins: ['LiveEvent.LiveTimeWindow', 'minutes', 30],
  /** In milliseconds: an event may be live this long before its start. */
  liveEventLiveTimeWindow: (settings: Configuration) => settings.liveEventLiveTimeWindowInMins * MINUTE_MS,
  liveEventLiveTimeWindowPollingEnabled: ['LiveEvent.LiveTimeWindowPollingEnabled', 'flag', false],
} as const;
