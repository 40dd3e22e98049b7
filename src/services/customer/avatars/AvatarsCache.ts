import { boProxy } from '../../../backoffice/core/boProxy';
import { Log } from '../../../core/log';
import type { Avatar } from '../../../model/account/Avatar';
import { PictureMode } from '../../../model/pictures/Picture';
import { generateImageRequest, ImagesCache } from './ImagesCache';

const TAG = 'AvatarsCache';

/** Answers the address of an avatar's picture once the device has it at hand. It never rejects. */
export class AvatarsCache {
  private readonly imagesCache = new ImagesCache();
  private defaultAvatar?: Promise<Avatar | undefined>;

  /** The default avatar stands in for one that has no picture. Empty when there is none either. */
  async getPictureUrl(avatar: Avatar | undefined, width: number, mode = PictureMode.FIT): Promise<string> {
    const url = await this.getLocalUrl(avatar, width, mode);
    if (url) return url;
    this.defaultAvatar ??= this.loadDefaultAvatar();
    const defaultAvatar = await this.defaultAvatar;
    if (!defaultAvatar) this.defaultAvatar = undefined;
    return defaultAvatar?.url === avatar?.url ? '' : this.getLocalUrl(defaultAvatar, width, mode);
  }

  private async loadDefaultAvatar(): Promise<Avatar | undefined> {
    try {
      const avatar = await boProxy.bo.getDefaultAvatar();
      Log.debug(TAG, `Loaded default avatar ${avatar.id}`);
      return avatar;
    } catch (error) {
      Log.error(TAG, 'Failed to load default avatar.', error);
      return undefined;
    }
  }

  private async getLocalUrl(avatar: Avatar | undefined, width: number, mode: PictureMode): Promise<string> {
    if (!avatar) return '';
    if (!avatar.url) {
      Log.debug(TAG, `Unable to get local URL for avatar ${avatar.id} - URL is missing`);
      return '';
    }
    const { imageKey, imageRequest } = generateImageRequest(avatar.url, { width, height: width }, mode);
    const url = (await this.imagesCache.getImages('avatars', new Map([[imageKey, imageRequest]]))).get(imageKey);
    if (url) Log.debug(TAG, `Got image's local URL ${url} for avatar ${avatar.id}`);
    else Log.error(TAG, `Failed to get image's local URL for avatar ${avatar.id}`);
    return url ?? '';
  }
}
