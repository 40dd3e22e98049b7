import type { Unsubscribe } from '../../../core/EventEmitter';
import { EventEmitter } from '../../../core/EventEmitter';
import { mw } from '../../../core/mw';
import { PCChangeStatus } from '../../../model/parental/PCChangeStatus';
import { CatalogEvent } from '../../../services/catalog/catalogEvents';
import { CustomerEvent } from '../../../services/customer/customerEvents';
import type { Profile } from '../../../services/profile/Profile';
import { ProfileEvent } from '../../../services/profile/profileEvents';
import { keepSubscribed } from '../../../ui/foundation/hooks/useEventListener';
import { AutoRefreshEvent, autoRefreshEventEmitter } from './autoRefreshEvents';
import type { MetaEventPayload } from './metaEvents';
import { MetaEvent, MetaEventType } from './metaEvents';

const PROFILE_LISTS = [
  [ProfileEvent.WatchListChange, MetaEventType.WatchListChanged],
  [ProfileEvent.ContinueWatchingChange, MetaEventType.ContinueWatchingChanged],
  [ProfileEvent.RecentlyWatchedChannelsChange, MetaEventType.RecentlyWatchedChannelsChanged],
  [ProfileEvent.RecentRecordingsChange, MetaEventType.RecentlyRecordedChanged],
  [ProfileEvent.FavoriteChannelsChange, MetaEventType.FavoriteChannelsChange],
] as const;

/**
 * Gathers all that can outdate a list of media into one event. The catalogue has listened for longer, so it has
 * dropped its copy of a list by the time that the update is sent.
 */
export class MetaEventsEmitter extends EventEmitter<Record<MetaEvent, [payload: MetaEventPayload]>> {
  private profileSubscriptions: readonly Unsubscribe[] = [];
  private stopListening?: Unsubscribe;

  addListeners(): void {
    this.stopListening ??= keepSubscribed(() => this.listen());
  }

  removeListeners(): void {
    this.stopListening?.();
    this.stopListening = undefined;
  }

  private listen(): Unsubscribe {
    const { customer, catalog } = mw;
    const onProfileChange = ({ to }: { readonly to?: Profile | null }) => {
      this.follow(to);
      for (const [, type] of PROFILE_LISTS) this.send(type);
    };
    this.follow(customer.currentProfile);
    const subscriptions = [
      customer.on(CustomerEvent.ProfileChangeFinished, onProfileChange),
      customer.on(CustomerEvent.CurrentProfileRefreshed, onProfileChange),
      catalog.on(CatalogEvent.PCSettingsChanged, (status) => {
        if (status === PCChangeStatus.NeedChange) this.send(MetaEventType.PCSettingsChanged);
        if (status === PCChangeStatus.NeedRefresh) this.send(MetaEventType.PCSettingsRefreshed);
      }),
      catalog.on(CatalogEvent.PPVEventsStateRefreshedInEPG, () => this.send(MetaEventType.PPVStateChanged)),
      catalog.on(CatalogEvent.OwnedAssetsChanged, () => this.send(MetaEventType.OwnedAssetsChanged)),
      autoRefreshEventEmitter.on(AutoRefreshEvent.Refresh, (autoRefreshComponents) =>
        this.send(MetaEventType.AutoRefresh, { autoRefreshComponents }),
      ),
    ];
    return () => {
      this.follow(undefined);
      for (const unsubscribe of subscriptions) unsubscribe();
    };
  }

  private follow(profile: Profile | null | undefined): void {
    for (const unsubscribe of this.profileSubscriptions) unsubscribe();
    this.profileSubscriptions = profile
      ? PROFILE_LISTS.map(([event, type]) => profile.on(event, () => this.send(type)))
      : [];
  }

  private send(
    metaEventType: MetaEventType,
    metaEventAdditionalParams?: MetaEventPayload['metaEventAdditionalParams'],
  ) {
    this.notify(MetaEvent.Update, { metaEventType, metaEventAdditionalParams });
  }
}
