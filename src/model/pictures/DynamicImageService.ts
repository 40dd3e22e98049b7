import { hmac } from '@noble/hashes/hmac.js';
import { sha1 } from '@noble/hashes/legacy.js';
import { bytesToBase64, toUrlSafeAlphabet } from '../../core/base64';
import { LimitedMap } from '../../core/LimitedMap';
import { Log } from '../../core/log';
import { removeTrailingSlash } from '../../core/url';
import type { ImageFormats } from './ImageFormats';
import type { PictureFilter, PictureOptions } from './Picture';
import { PictureFilterName, PictureMode } from './Picture';

const TAG = 'DynamicImageService';

/** Some screens full of tiles. Signing is what costs, and every tile asks again at every render. */
const REMEMBERED_ADDRESSES = 2000;

const HTTP_SCHEME = /^https?:\/\//;

/** Builds the addresses of a resizing server that speaks the Thumbor protocol: a path of operations, signed. */
export class DynamicImageService {
  private readonly serverUrl: string;
  private readonly securityKey: string;
  private readonly addressByPath = new LimitedMap<string, string>(REMEMBERED_ADDRESSES);
  private imageFormat: ImageFormats | undefined;
  private isMissingServerLogged = false;

  constructor(serverUrl = '', options: { readonly securityKey?: string } = {}) {
    this.serverUrl = removeTrailingSlash(serverUrl);
    this.securityKey = options.securityKey ?? '';
  }

  setImageFormat(format: ImageFormats): void {
    this.imageFormat = format;
    Log.info(TAG, `Image format set to '${format}'`);
  }

  /** An image of the device or of the application's own package stays as it is. */
  getPictureUrl(request: PictureOptions & { readonly url: string }): string {
    const { url } = request;
    if (!HTTP_SCHEME.test(url)) return url;
    if (!this.serverUrl) {
      if (!this.isMissingServerLogged) Log.error(TAG, 'Server URL is not defined!');
      this.isMissingServerLogged = true;
      return url;
    }
    return this.addressOf([...this.operationsOf(request), encodeURI(url.replace(HTTP_SCHEME, ''))].join('/'));
  }

  private operationsOf({ size, mode = PictureMode.CROP, filters = [] }: PictureOptions): string[] {
    const operations: string[] = [];
    const allFilters = [...filters];
    if (size && (size.width > 0 || size.height > 0)) {
      if (mode === PictureMode.FIT || mode === PictureMode.BOX) operations.push('fit-in');
      if (mode === PictureMode.FIT) allFilters.unshift({ filterName: PictureFilterName.Upscale });
      if (mode === PictureMode.STRETCH) allFilters.push({ filterName: PictureFilterName.Stretch });
      operations.push(`${size.width}x${size.height}`);
    }
    if (this.imageFormat) allFilters.push({ filterName: PictureFilterName.Format, arguments: [this.imageFormat] });
    if (allFilters.length > 0) operations.push(`filters:${allFilters.map(filterToText).join(':')}`);
    return operations;
  }

  private addressOf(path: string): string {
    let address = this.addressByPath.get(path);
    if (address === undefined) {
      address = `${this.serverUrl}/${this.thumborSign(path)}/${path}`;
      this.addressByPath.set(path, address);
    }
    return address;
  }

  // The browser's own HMAC is asynchronous, and a tile needs its address while it renders.
  private thumborSign(path: string): string {
    if (!this.securityKey) return 'unsafe';
    const encoder = new TextEncoder();
    const digest = hmac(sha1, encoder.encode(this.securityKey), encoder.encode(path));
    return toUrlSafeAlphabet(bytesToBase64(digest));
  }
}

function filterToText(filter: PictureFilter): string {
  return `${filter.filterName}(${filter.arguments?.join(',') ?? ''})`;
}
