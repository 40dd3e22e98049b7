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
}
