/*
 * Answers what the Search, Watchlist, Recommendations, VOD and LiveEvent sections say, mostly
 * unchanged. Two getters turn a key into something else, and one leaves the tree aside and asks
 * whether the back office has the feature.
 */
import { BODependantFeatures } from '../../../backoffice/core/backOfficeEvents';
import { MINUTE_MS } from '../../../core/time';
import { GuideSettings } from './GuideSettings';

/** Search, the viewer's lists, recommendations and live events. */
export abstract class CatalogSettings extends GuideSettings {
  get searchAsYouTypeResultsLimit() {
    return this.tree.Search.SearchAsYouTypeResultsLimit;
  }

  get searchMinimumLength() {
    return this.tree.Search.SearchMinimumLength;
  }

  get searchShowRecordingsInTV() {
    return this.tree.Search.ShowRecordingsInTv;
  }

  get enabledRelevanceSorting() {
    return this.tree.Search.EnabledRelevanceSorting;
  }

  get areSearchFiltersEnabled() {
    return this.tree.Search.SearchFiltersEnabled;
  }

  get searchTabs() {
    return this.tree.Search.SearchTabs;
  }

  get enabledWatchlist() {
    return this.tree.Watchlist.EnabledWatchlist;
  }

  get watchlistEventsLimit() {
    return this.tree.Watchlist.WatchListEventsLimit;
  }

  get watchlistMinSortTimeout() {
    return this.tree.Watchlist.WatchListMinSortTimeout;
  }

  get watchlistTabs() {
    return this.tree.Watchlist.WatchlistTabs;
  }

  /**
   * No key can switch this on; the answer may differ between back offices under the same layers.
   */
  get enabledContinueWatchingManagement(): boolean {
    return this.isFeatureBOSupported(BODependantFeatures.RemoveFromContinueWatching);
  }

  get moreLikeThisFromBO() {
    return this.tree.Recommendations.EnableMoreLikeThisFromBO;
  }

  /**
   * Only the exact word "Shuffle" counts; any other text means unshuffled.
   */
  get epgRecommendationsShuffled() {
    return this.tree.Recommendations.EPGRecommendationsSorting === 'Shuffle';
  }

  get vodRecommendationsFilter() {
    return this.tree.Recommendations.VODRecommendationsFilter;
  }

  get vodEnabledContainsContentViewableOnCpe() {
    return this.tree.VOD.EnabledContainsContentViewableOnCpe;
  }

  /**
   * Stays in minutes, unlike the window below, so the two can't be added without converting one.
   */
  get liveEventDefaultDurationInMins() {
    return this.tree.LiveEvent.DefaultDuration;
  }

  /** In milliseconds: an event may be live this long before its start. */
  get liveEventLiveTimeWindow() {
    // A key of 15 is answered as 900000.
    return this.tree.LiveEvent.LiveTimeWindow * MINUTE_MS;
  }

  get liveEventLiveTimeWindowPollingEnabled() {
    return this.tree.LiveEvent.LiveTimeWindowPollingEnabled;
  }
}
