/*
 * Overrides the viewer's own operations of Vrx8Adapter and answers them from one AnonymousStorage,
 * while getAssetById and whatever else isn't overridden is inherited. Lists that a guest can't
 * fill resolve to empty ones, whereas adding to them is refused. The recently watched items join
 * both sides: ids and positions come from the device, the media from the inherited lookup.
 */
import { notSupported } from '../../../core/errors';
import { Log } from '../../../core/log';
import type { CustomerData } from '../../../model/account/customer';
import { Device } from '../../../model/account/Device';
import type { ProfileData, ProfileProperties } from '../../../model/account/profile';
import { ProfileType } from '../../../model/account/profile';
import type { PaymentMethod } from '../../../model/commerce/PaymentMethod';
import { isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { DeviceManager } from '../../../platform/DeviceManager';
import type { LastViewedEpisode } from '../../core/adapter/ViewingOperations';
import { setBookmark } from '../../core/bookmarks';
import { Vrx8Adapter } from '../Vrx8Adapter';
import { AnonymousStorage } from './AnonymousStorage';

const TAG = 'AnonymousVrx8Adapter';

/** Serves a guest: the catalogue is the back office's, and all that is the viewer's own stays on the device. */
export class AnonymousVrx8Adapter extends Vrx8Adapter {
  private readonly guest = new AnonymousStorage();

  /**
   * One profile object is both the main profile and the sole entry of the list, and its id is the
   * default, so the three can't disagree.
   */
  override async getCustomer(): Promise<CustomerData> {
    const mainProfile = await this.getGuestProfile();
    return { id: '', isAnonymous: true, profiles: [mainProfile], mainProfile, defaultProfileId: mainProfile.id };
  }

  override async getProfiles(): Promise<ProfileData[]> {
    return [await this.getGuestProfile()];
  }

  override getProfile(): Promise<ProfileData> {
    return this.getGuestProfile();
  }

  /**
   * Stores changes just for the id that getGuestProfile gives. For another id it logs an error,
   * stores nothing and still resolves.
   */
  override async updateProfile({ id }: ProfileData, changes: Partial<ProfileProperties>): Promise<void> {
    if (id === '') await this.guest.setProfileProperties(changes);
    else Log.error(TAG, 'Attempt to update not anonymous profile', id);
  }

  override getBookmark(media: MediaObject): Promise<number> {
    return this.guest.getBookmark(media);
  }

  /**
   * The series and the watched flag go unused: AnonymousStorage takes the series from the media
   * and works out from the position whether it is over. The next episode has to be passed on, as
   * the storage has no other source for it.
   */
  override setBookmark(
    media: MediaObject,
    position: number,
    _seriesId?: string,
    _isWatched?: boolean,
    nextEpisodeId?: string,
  ): Promise<void> {
    return this.guest.setBookmark(media, position, nextEpisodeId);
  }

  override deleteBookmark(media: MediaObject): Promise<void> {
    return this.guest.deleteBookmark(media);
  }

  override removeAssetFromContinueWatching(media: MediaObject): Promise<void> {
    return this.guest.deleteBookmark(media);
  }

  override async getRecentlyWatchedItems(count: number): Promise<MediaObject[]> {
    // Cut before loading, so an asset that fails isn't replaced by an older one: with a count of 3
    // and one failure, 2 items come back.
    const newest = (await this.guest.getBookmarks()).slice(0, count);
    const found = await Promise.all(
      newest.map(async ({ mediaId, position }) => {
        // Caught for each item, since a single rejection would make Promise.all reject the whole
        // list.
        try {
          // The setBookmark called below is the imported function, which works on the media
          // object. The method of this class would write to the device again and renew
          // lastModified.
          const media = await this.getAssetById(mediaId);
          // Programmes get none, which keeps them out of what can be continued.
          if (isTitle(media)) setBookmark(media, position);
          return [media];
        } catch (error) {
          Log.error(TAG, 'getRecentlyWatchedItems failed to getAssetById', mediaId, error);
          return [];
        }
      }),
    );
    // Each result is a list of one or none, so flattening closes the gaps and keeps the newest
    // first.
    return found.flat();
  }

  override async getLastViewedEpisodes(seriesId: string): Promise<LastViewedEpisode[]> {
    const episodes = (await this.guest.getBookmarks()).filter((bookmark) => bookmark.seriesId === seriesId);
    // A finished episode has no progress but still names the next one. At 300 of 3600 seconds
    // progress is 300; at 3600 it is undefined, and nextMediaId leads on.
    return episodes.map(({ mediaId, nextMediaId, position, isViewedCompletely, lastModified }) => ({
      mediaId,
      nextMediaId,
      progress: isViewedCompletely ? undefined : position,
      lastViewed: new Date(lastModified),
    }));
  }

  override async getWatchList(): Promise<MediaObject[]> {
    return [];
  }

  override async getFavoriteChannels(): Promise<string[]> {
    return [];
  }

  /**
   * Being async, it rejects its promise and doesn't throw at the call; the other refusals below do
   * the same.
   */
  override async addMediaToWatchList(): Promise<void> {
    throw notSupported('The watch list of a guest');
  }

  override async addFavoriteChannel(): Promise<void> {
    throw notSupported('The favourite channels of a guest');
  }

  override async getDefaultAvatar(): Promise<never> {
    throw notSupported('The avatar of a guest');
  }

  /**
   * Lists just the device that the app runs on, as DeviceManager describes it.
   */
  override async getDevices(): Promise<Device[]> {
    const device = DeviceManager.getInstance();
    return [new Device(device.getId(), device.getDeviceName())];
  }

  override async getPaymentMethods(): Promise<PaymentMethod[]> {
    return [];
  }

  /** Nobody counts a guest's streams. */
  override async keepAlivePlaybackSession(): Promise<void> {}

  override async deletePlaybackSession(): Promise<void> {}

  /**
   * getCustomer, getProfiles and getProfile all go through here, so they agree on the id that
   * updateProfile checks.
   */
  private async getGuestProfile(): Promise<ProfileData> {
    return { id: '', type: ProfileType.Main, ...(await this.guest.getProfileProperties()) };
  }
}
