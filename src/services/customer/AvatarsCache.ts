import { boProxy } from '../../backoffice/core/boProxy';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { Avatar } from '../../model/account/Avatar';
import { Picture, PictureMode } from '../../model/pictures/Picture';
import { platformServices } from '../../platform/platformServices';

const TAG = 'AvatarsCache';

/** Answers the address of an avatar's picture once the device has it at hand. It never rejects. */
export class AvatarsCache {
  private defaultAvatar?: Promise<Avatar | undefined>;

  /** The default avatar stands in for one that has no picture. Empty when there is none either. */
  async getPictureUrl(avatar: Avatar | undefined, width: number, mode = PictureMode.FIT): Promise<string> {
    if (!mw.configuration.avatarsEnabled) return '';
    const url = await getLocalUrl(avatar, width, mode);
    if (url) return url;
    const defaultAvatar = await this.loadDefaultAvatar();
    return defaultAvatar?.url === avatar?.url ? '' : getLocalUrl(defaultAvatar, width, mode);
  }

  /** At its first use, so that no start waits for it. */
  private loadDefaultAvatar(): Promise<Avatar | undefined> {
    this.defaultAvatar ??= boProxy.bo.getDefaultAvatar().catch((error) => {
      Log.error(TAG, 'Failed to load default avatar.', error);
      this.defaultAvatar = undefined;
      return undefined;
    });
    return this.defaultAvatar;
  }
}

async function getLocalUrl(avatar: Avatar | undefined, width: number, mode: PictureMode): Promise<string> {
  if (!avatar?.url) return '';
  try {
    const picture = new Picture('avatars', avatar.url);
    const url = boProxy.bo.getPictureUrl({ picture, size: { width, height: width }, mode });
    if (url) await platformServices.display.prefetchImage(url);
    return url;
  } catch (error) {
    Log.error(TAG, `Failed to get image's local URL for avatar ${avatar.id}`, error);
    return '';
  }
}
