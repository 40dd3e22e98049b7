import { EventEmitter } from '../../core/EventEmitter';
import { Log } from '../../core/log';
import type { ProfileData } from '../../model/account/profile';
import type { MediaObject } from '../../model/media/MediaObject';
import { areMediaArraysEqual } from '../../model/media/mediaLists';

/** What a list knows of its profile. */
export interface ListOwner {
  readonly id: string;
  /** As the back office wants it. */
  readonly data: ProfileData;
}

/** One of a profile's lists, held in memory. A fetch that fails or comes too late leaves it as it is. */
export abstract class ProfileList<Item extends MediaObject> extends EventEmitter<{ change: [] }> {
  protected items: readonly Item[] = [];
  private readonly requests = { sent: 0, stored: 0, forced: 0 };
  private successor?: ProfileList<Item>;

  constructor(
    protected readonly profile: ListOwner,
    protected readonly tag: string,
  ) {
    super();
  }

  takeOver(predecessor: ProfileList<Item>): void {
    predecessor.successor = this;
    this.accept(predecessor.items, true);
  }

  /** With `force` the listeners are told also when the items are the same: their words or locks may have changed. */
  protected async load(force: boolean, fetchItems: () => Promise<readonly Item[]>): Promise<void> {
    // A change that was on its way during a reload of the profiles must show in the list that is read now.
    if (this.successor) return this.successor.load(force, fetchItems);
    const { requests } = this;
    const request = ++requests.sent;
    if (force) requests.forced = request;
    const items = await fetchItems();
    if (request < requests.stored) return;
    // An answer that overtakes a forced one stands in for it.
    const isForced = requests.stored < requests.forced && requests.forced <= request;
    requests.stored = request;
    const isChanged = isForced || !this.isSame(items);
    this.accept(items, isChanged);
    if (isChanged) this.notify('change');
    else Log.debug(this.tag, 'There is no need to update the cached list for profile', this.profile.id);
  }

  protected isSame(items: readonly Item[]): boolean {
    return areMediaArraysEqual(items, this.items);
  }

  /** Unchanged items are taken too: the catalogue may have replaced their records. */
  protected accept(items: readonly Item[], _isChanged: boolean): void {
    this.items = items;
  }
}
