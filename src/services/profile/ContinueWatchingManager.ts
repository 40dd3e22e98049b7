import type { ContinueWatchingLimits } from '../../backoffice/core/adapter/ViewingOperations';
import { boProxy } from '../../backoffice/core/boProxy';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { isEvent } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import type { Catalog } from '../catalog/Catalog';
import type { ListOwner } from './ProfileList';
import { ProfileList } from './ProfileList';

const ROW_LIMITS: ContinueWatchingLimits = { vods: 5, events: 5, series: 10, pvr: 5, maxRequested: 50 };
const FULL_LIMITS: ContinueWatchingLimits = { vods: 25, events: 25, series: 25, pvr: 25, maxRequested: 50 };

export class RemoveCatalogueItemsError extends Error {
  constructor(
    message: string,
    readonly notRemovedItems: readonly MediaObject[],
  ) {
    super(message);
  }
}

/** What the viewer has begun and may resume, the last seen first. */
export class ContinueWatchingManager extends ProfileList<MediaObject> {
  private dataLimits = ROW_LIMITS;

  constructor(profile: ListOwner) {
    super(profile, 'ContinueWatching');
  }

  get list(): readonly MediaObject[] {
    return this.items;
  }

  isOnList({ id }: MediaObject): boolean {
    return this.items.some((media) => media.id === id);
  }

  refresh(force = false): Promise<void> {
    return this.load(force, async () => [...(await mw.catalog.getContinueWatching(this.dataLimits))].sort(byLastView));
  }

  async setBookmark(...bookmark: Parameters<Catalog['setBookmark']>): Promise<void> {
    await mw.catalog.setBookmark(...bookmark);
    await this.refresh().catch((error) => Log.error(this.tag, 'refreshing failed', error));
  }

  /** Guide events stay: no back office can exclude them. */
  async remove(items: readonly MediaObject[]): Promise<void> {
    const notRemoved: MediaObject[] = [];
    const removeOne = (media: MediaObject) =>
      boProxy.bo.removeAssetFromContinueWatching(media).catch((error) => {
        Log.error(this.tag, 'Failed to remove', media.id, error);
        notRemoved.push(media);
      });
    await Promise.all(items.filter((media) => !isEvent(media)).map(removeOne));
    await this.refresh();
    if (notRemoved.length > 0) {
      throw new RemoveCatalogueItemsError('Error removing items from Continue watching list', notRemoved);
    }
  }

  /** From a row's worth of items to a screen's, for good. */
  async upgradeDataLimits(): Promise<void> {
    if (this.dataLimits === FULL_LIMITS) return Log.debug(this.tag, 'No need to upgrade data limits');
    this.dataLimits = FULL_LIMITS;
    Log.debug(this.tag, 'Continue watching data limits set', FULL_LIMITS);
    await this.refresh().catch((error) => {
      // Or the next call would pass the short list off as the full one.
      this.dataLimits = ROW_LIMITS;
      throw error;
    });
  }

  /** Watching on in the first item changes nothing but its progress bar. */
  protected override isSame(items: readonly MediaObject[]): boolean {
    return super.isSame(items) && items.every(({ bookmark }, index) => bookmark === this.items[index]?.bookmark);
  }
}

/** Items without a date keep the back office's order. */
function byLastView(a: MediaObject, b: MediaObject): number {
  return a.lastViewDate && b.lastViewDate ? b.lastViewDate.getTime() - a.lastViewDate.getTime() : 0;
}
