/*
 * Keeps the latest channel list and tells listeners with `change` when a loading has ended, well
 * or badly. Starting subscribes to the catalogue's refresh and to the profile's choice of list,
 * then loads at once; each of these triggers runs the same loading. Loadings may overlap, and a
 * counter shared with dispose() decides whose answer still counts.
 */
import type { Unsubscribe } from '../../../core/EventEmitter';
import { EventEmitter } from '../../../core/EventEmitter';
import { MWError } from '../../../core/errors';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import { CatalogEvent } from '../../../services/catalog/catalogEvents';
import { removeVirtualChannels } from '../../../services/epg/epgRequest';
import { ProfileEvent } from '../../../services/profile/profileEvents';
import { profileFeed } from '../../../ui/foundation/mwHooks/profileFeed';

const channelListChoices = profileFeed(ProfileEvent.ChannelListChanged);

export enum ChannelsLoadingState {
  NotLoaded = 0,
  Loading = 1,
  Loaded = 2,
}

/** The channels that the viewer zaps through: their profile's present list, without those that only lead elsewhere. */
export class ZapList extends EventEmitter<{ change: [] }> {
  channels: readonly ChannelObject[] = [];
  loadingState = ChannelsLoadingState.NotLoaded;
  /** Of the last loading. What was known before stays. */
  error: MWError | undefined;
  /**
   * Number of the latest loading. dispose() raises it too, so an answer that is still under way
   * then changes nothing and notifies nobody.
   */
  private loading = 0;
  private readonly cleanups: Unsubscribe[] = [];

  start(): void {
    const load = () => void this.load();
    this.cleanups.push(mw.catalog.on(CatalogEvent.ChannelsListRefreshed, load), channelListChoices(load));
    load();
  }

  dispose(): void {
    this.loading += 1;
    // splice(0) empties the array as it hands the cleanups over, so a second dispose() doesn't run
    // them again.
    for (const cleanup of this.cleanups.splice(0)) cleanup();
  }

  async load(): Promise<void> {
    const loading = ++this.loading;
    this.loadingState = ChannelsLoadingState.Loading;
    const outcome = await mw.catalog.getChannels().then(removeVirtualChannels, MWError.fromUnknown);
    // If a second loading starts during the first, the first holds 1 while the counter is 2, and
    // its answer is dropped even if it comes last.
    if (loading !== this.loading) return;
    this.loadingState = ChannelsLoadingState.Loaded;
    if (outcome instanceof MWError) {
      Log.error('ZapList', 'Error fetching channels data:', outcome);
      this.error = outcome;
    } else {
      this.error = undefined;
      this.channels = outcome;
    }
    this.notify('change');
  }
}
