/*
 * Gives intervals and cache sizes for the guide and for playback, and works out the limit on
 * picture height for the platform of this build. It extends `InterfaceSettings` directly, as
 * `GuideSettings` does, so neither inherits from the other. Several keys are read in both, and a
 * renamed key has to be changed in each.
 */
import { platform } from '../../../platform/flags';
import { InterfaceSettings } from './InterfaceSettings';

/** Guide, catalogue and playback. */
export abstract class MediaSettings extends InterfaceSettings {
  get epgChannelRefreshInterval() {
    return this.tree.EPG.ChannelRefreshInterval;
  }

  get playbackSessionKeepAliveInterval() {
    return this.tree.Playback.PlaybackSessionKeepAliveInterval;
  }

  get epgCacheChannelsChunkSize() {
    return this.tree.EPG.EPGCacheChannelsChunkSize;
  }

  get epgCacheLifetimeHours() {
    return this.tree.EPG.EPGCacheTimespanLifetimeHours;
  }

  get epgCacheTimespanSize() {
    return this.tree.EPG.EPGCacheTimespanSize;
  }

  get playbackSessionGeoLocationCheckInterval() {
    return this.tree.Playback.PlaybackSessionGeoLocationCheckInterval;
  }

  /** The greatest height of the picture in pixels; 0 where the operator sets no limit. */
  get playbackMaxResolution(): number {
    const { enabled, platformMapping } = this.tree.Playback.LimitPlaybackQuality;
    // The first entry for this platform counts: one with 720 gives 720. `||` rather than `??`,
    // because a switched-off limit makes the left side false, which must become 0 as well.
    return (enabled && platformMapping?.find((limit) => limit.platform === platform)?.maxResolution) || 0;
  }
}
