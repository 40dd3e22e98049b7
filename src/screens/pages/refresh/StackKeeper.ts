import { compactMap } from '../../../core/lists';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { MINUTE_MS } from '../../../core/time';
import { startTimer } from '../../../core/timers';
import type { MediaObject } from '../../../model/media/MediaObject';
import { ProfileEvent } from '../../../services/profile/profileEvents';
import { profileFeed } from '../../../ui/foundation/mwHooks/profileFeed';
import { MetaEventsEmitter } from '../../browse/data/MetaEventsEmitter';
import type { MetaEventPayload } from '../../browse/data/metaEvents';
import { getDataEventsActions, MetaEvent, MetaEventAction, MetaEventType } from '../../browse/data/metaEvents';
import { placeBegun } from '../../browse/data/placeBegun';
import { getMediaFromItemData } from '../banners/bannerItem';
import type { PageStack, StackRow } from '../stack/PageStack';
import { findFirstFilter, getRowKind, isProfileList } from '../stack/rowKinds';
import { explainRefusal } from './explainRefusal';

const begunChanges = profileFeed(ProfileEvent.ContinueWatchingChange);

/** Keeps a page that is on screen in step with the services and with the clock. */
export class StackKeeper {
  private readonly metaEvents = new MetaEventsEmitter();
  private readonly refusedIds = new Set<string>();
  /** Items whose place has been looked up. What the player tells of them later is newer. */
  private readonly met = new WeakSet<MediaObject>();
  private isInSight = true;
  private cancelCheck?: () => void;

  constructor(private readonly stack: PageStack) {
    this.metaEvents.on(MetaEvent.Update, (payload) => this.onMetaEvent(payload));
  }

  /** Answers the way out. */
  start(): () => void {
    this.metaEvents.addListeners();
    const cleanups = [
      begunChanges(() => this.showBegun(() => true)),
      this.stack.onChange(() => this.showBegun((item) => !this.met.has(item))),
    ];
    this.showBegun(() => true);
    // They may have changed while nobody listened, and come from memory.
    for (const row of this.stack.rows) if (isProfileList(row.component)) row.reload();
    this.scheduleCheck();
    return () => {
      this.metaEvents.removeListeners();
      for (const stopListening of cleanups) stopListening();
      this.cancelCheck?.();
    };
  }

  logRefusals(rows: readonly StackRow[]): void {
    for (const { component, loader } of rows) {
      const { id } = loader.swimlane;
      if (getRowKind(component) !== undefined || this.refusedIds.has(id)) continue;
      this.refusedIds.add(id);
      Log.info(`PagoraComponentStackRow - ${id}`, explainRefusal(component));
    }
  }

  setInSight(isInSight: boolean): void {
    const isReturn = isInSight && !this.isInSight;
    this.isInSight = isInSight;
    this.stack.setInSight(isInSight);
    if (isReturn) this.check();
  }

  /** No list changes when only a position does, and a row may hold another record of the item than the player. */
  readonly showBookmark = ({ media, bookmark }: { media: MediaObject; bookmark: number }): void => {
    for (const { loader } of this.stack.rows) {
      const item = loader.swimlane.items.map(getMediaFromItemData).find((held) => held?.equals(media));
      if (!item) continue;
      item.setLocalBookmark(bookmark);
      loader.redraw();
      this.stack.redraw();
    }
  };

  private showBegun(isDue: (item: MediaObject) => boolean): void {
    let isRedrawn = false;
    for (const { loader } of this.stack.rows) {
      const items = compactMap(loader.swimlane.items, getMediaFromItemData).filter(isDue);
      for (const item of items) this.met.add(item);
      if (placeBegun(items).length === 0) continue;
      loader.redraw();
      isRedrawn = true;
    }
    if (isRedrawn) this.stack.redraw();
  }

  private onMetaEvent({ metaEventType, metaEventAdditionalParams }: MetaEventPayload): void {
    const due = metaEventAdditionalParams?.autoRefreshComponents;
    const isOtherContent =
      metaEventType === MetaEventType.PCSettingsChanged ||
      // There the rows leave out what is locked.
      (metaEventType === MetaEventType.PCSettingsRefreshed && mw.configuration.lockedItemsHidden);
    let isRedrawn = false;
    for (const row of this.stack.rows) {
      if (due && !due.some(({ component }) => component === row.component)) continue;
      const action = getDataEventsActions(findFirstFilter(row.component))[metaEventType];
      if (isOtherContent) {
        // What may no longer be seen must be gone before the viewer returns.
        row.reload();
      } else if (action === MetaEventAction.Refresh) {
        row.loader.redraw();
        isRedrawn = true;
      } else if (action === MetaEventAction.Change) {
        this.stack.reload(row);
      }
    }
    if (isRedrawn) this.stack.redraw();
  }

  private check(): void {
    const isOld = Date.now() - this.stack.loadedMs >= this.lifetimeMs;
    if (this.isInSight && isOld) this.stack.fetch();
    this.scheduleCheck();
  }

  /** A page that can't be had is asked for again in a minute. One without a lifetime is only renewed at each return. */
  private scheduleCheck(): void {
    this.cancelCheck?.();
    if (this.lifetimeMs === 0) return;
    const restMs = this.stack.loadedMs + this.lifetimeMs - Date.now();
    this.cancelCheck = startTimer(Math.max(restMs, MINUTE_MS), () => this.check());
  }

  private get lifetimeMs(): number {
    return mw.configuration.homeScreenComponentsCacheTimeInMinutes * MINUTE_MS;
  }
}
