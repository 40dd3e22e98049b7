/*
 * Gives the players their settings: skips, session intervals, retries, binge watching, nanoCDN and
 * DRM. Most getters read one key of the Playback section. Those that reach into a nested record,
 * such as RestorePlayback or BingeWatching, add a fallback of 0, false or '', since a layer may
 * supply that record with members left out. Switches and the values that belong to them are
 * separate getters, and combining them is the caller's task.
 */
import { CatalogSettings } from './CatalogSettings';

/** The players, their sessions and the way of a stream to them. */
export abstract class PlaybackSettings extends CatalogSettings {
  get playbackSkip() {
    return this.tree.Playback.PlaybackSkip;
  }

  get playbackRewindSkips() {
    return this.tree.Playback.PlaybackRewindSkips;
  }

  get autoPlaybackDelay() {
    return this.tree.Playback.AutoPlaybackDelay;
  }

  get playbackSessionKeepAliveInterval() {
    return this.tree.Playback.PlaybackSessionKeepAliveInterval;
  }

  get playbackSessionGeoLocationCheckInterval() {
    return this.tree.Playback.PlaybackSessionGeoLocationCheckInterval;
  }

  get settingBookmarkInterval() {
    return this.tree.Playback.SettingBookmarkInterval;
  }

  get addingRecentlyWatchedChannelDelay() {
    return this.tree.Playback.AddingRecentlyWatchedChannelDelay;
  }

  /** Patterns of the content addresses that need an ad session. */
  get playbackAdServerURLs() {
    return this.tree.Playback.ADServerURLs;
  }

  get TSTVType() {
    return this.tree.Playback.TSTVType;
  }

  get playbackRetryDelayInSeconds() {
    // If a layer gives RestorePlayback as { RetryDelay: 5 }, the delay is 5 and the limit below
    // reads 0, even where a lower layer had set RetryNumber.
    return this.tree.Playback.RestorePlayback.RetryDelay ?? 0;
  }

  get playbackRetryLimit() {
    return this.tree.Playback.RestorePlayback.RetryNumber ?? 0;
  }

  get reverseBingeButtonVisibility() {
    return this.tree.Playback.ReverseBinge.ButtonVisibility ?? 0;
  }

  get reverseBingeOffset() {
    return this.tree.Playback.ReverseBinge.Offset ?? 0;
  }

  get completelyWatchedPercentage() {
    return this.tree.Playback.CompletelyWatchedPercentage;
  }

  get isVodTrickplayEnabled() {
    return this.tree.Playback.EnableVODTrickplay;
  }

  get cplRetryNumber() {
    return this.tree.Playback.CPLRetryNumber;
  }

  get showBingeWatchBeforeEndInSeconds() {
    return this.tree.Playback.BingeWatching.ShowBingeWatchBeforeEnd ?? 0;
  }

  get bingeWatchAutostartTimeInSeconds() {
    return this.tree.Playback.BingeWatching.BingeWatchAutostartTime ?? 0;
  }

  get playback5jInformativeSessionsEnabled() {
    return this.tree.Playback.Enable5jInformativeSessions;
  }

  get npltvEnabled() {
    return this.tree.Playback.EnabledNPLTV;
  }

  get playbackSeekBeforeZapTimeEnabled() {
    // Read on its own: `npltvEnabled` isn't taken into account.
    return this.tree.Playback.EnabledNPLTVSeekBeforeZaptime;
  }

  get playbackEnabledFutureTSTV() {
    return this.tree.Playback.EnableFutureTSTV;
  }

  get isTilePlaybackEnabled() {
    return this.tree.Playback.EnableTilePlayback;
  }

  get nanoCDNEnabled() {
    return this.tree.Playback.NanoCDNSettings.Enabled ?? false;
  }

  get nanoCDNConfiguration() {
    // Answered whether or not `nanoCDNEnabled` is true, as are the host and the domain names.
    return this.tree.Playback.NanoCDNSettings.Configuration ?? '';
  }

  get nanoCDNHost() {
    return this.tree.Playback.NanoCDNSettings.Host ?? '';
  }

  get bpkDomainNames() {
    return this.tree.Playback.NanoCDNSettings.BPKDomainNames ?? '';
  }

  get drm() {
    // The whole section, without the fallbacks used above: a member such as WidevineLicenseURL may
    // be undefined, and the caller has to handle that.
    return this.tree.DRM;
  }

  get norvik() {
    return this.tree.NORVIK;
  }
}
