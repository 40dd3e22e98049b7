import { boProxy } from '../../../backoffice/core/boProxy';
import { encodeBase64 } from '../../../core/base64';
import { Log } from '../../../core/log';
import type { PictureMode, Size } from '../../../model/pictures/Picture';
import { Picture } from '../../../model/pictures/Picture';
import type { FileAddresses } from '../../../platform/PrefetchImages';
import { PrefetchImages } from '../../../platform/PrefetchImages';

const TAG = 'ImagesCache';

/** A key must do as the name of a file. */
const LONGEST_KEY = 250;

export interface ImageRequest {
  readonly url: string;
  readonly size: Size;
  readonly mode: PictureMode;
}

export function generateImageRequest(url: string, size: Size, mode: PictureMode) {
  const imageKey = encodeBase64(`${url}${size.width}${size.height}${mode}`).slice(-LONGEST_KEY);
  return { imageKey, imageRequest: { url, size, mode } };
}

/** Has the image service resize pictures, and answers their addresses once the device holds them. */
export class ImagesCache {
  private readonly storage = new PrefetchImages();
  /** Also those under way, so that several tiles with one picture share its download. */
  private readonly downloads = new Map<string, Promise<string | undefined>>();

  /** Never rejects. An image that can't be had is left out, and tried again when it is next asked for. */
  async getImages(namespace: string, requests: ReadonlyMap<string, ImageRequest>): Promise<FileAddresses> {
    const localUrls = new Map<string, string>();
    await Promise.all(
      [...requests].map(async ([key, request]) => {
        const localUrl = await this.getImage(namespace, key, request);
        if (localUrl) localUrls.set(key, localUrl);
      }),
    );
    Log.debug(TAG, `Got ${localUrls.size} local URLs for images`);
    return localUrls;
  }

  private async getImage(namespace: string, key: string, request: ImageRequest): Promise<string | undefined> {
    const id = `${namespace}/${key}`;
    const download = this.downloads.get(id) ?? this.download(namespace, key, request);
    this.downloads.set(id, download);
    const localUrl = await download;
    if (!localUrl) this.downloads.delete(id);
    return localUrl;
  }

  private async download(namespace: string, key: string, { url, size, mode }: ImageRequest) {
    try {
      const remoteUrl = boProxy.bo.getPictureUrl({ picture: new Picture(namespace, url), size, mode });
      if (remoteUrl) return (await this.storage.downloadFiles(namespace, new Map([[key, remoteUrl]]))).get(key);
      Log.warn(TAG, 'Failed to get remote URL from DIS service for image', key, url);
    } catch (error) {
      Log.error(TAG, 'Failed to get local files for images', error);
    }
    return undefined;
  }
}
