import { bytesToBase64, toUrlSafeAlphabet } from '../../core/base64';
import { LimitedMap } from '../../core/LimitedMap';
import { Log } from '../../core/log';
import { createHmacSha1 } from '../../core/sha1';
import { removeTrailingSlash } from '../../core/url';
import { ImageFormats } from './ImageFormats';
import type { PictureFilter, PictureOptions } from './Picture';
import { PictureFilterName, PictureMode } from './Picture';

const TAG = 'DynamicImageService';

/** Some screens full of tiles. Signing is what costs, and every tile asks again at every render. */
const REMEMBERED_SIGNATURES = 2000;

const HTTP_SCHEME = /^https?:\/\//;
const SCHEME_AND_SLASH = /^(\w+:\/\/|file:\/)?\/?/;
/** Left by a name that was cut in the middle of a character. `encodeURI` throws on it, in the render of a tile. */
const LONE_SURROGATE = /[\ud800-\udfff]/gu;

export interface DynamicImageServiceOptions {
  /** Without it, addresses are not signed. */
  readonly securityKey?: string;
  /** Without it, an image keeps the format of its source. */
  readonly imageFormat?: string;
  /** The server looks for the subject before it crops. */
  readonly smartEnabled?: boolean;
  /** Unless this is false, an image of the device or of the application's own package stays as it is. */
  readonly ignoreLocalResources?: boolean;
}

/** Builds the addresses of a resizing server that speaks the Thumbor protocol: a path of operations, signed. */
export class DynamicImageService {
  private readonly serverUrl: string;
  private readonly securityKey: string;
  private imageFormat = '';
  private readonly smartEnabled: boolean;
  private readonly ignoreLocalResources: boolean;
  private isMissingServerLogged = false;
  private signWithKey?: ReturnType<typeof createHmacSha1>;
  private readonly signatureByPath = new LimitedMap<string, string>(REMEMBERED_SIGNATURES);

  constructor(serverUrl = '', options: DynamicImageServiceOptions = {}) {
    this.serverUrl = removeTrailingSlash(serverUrl);
    this.securityKey = options.securityKey ?? '';
    this.smartEnabled = options.smartEnabled ?? false;
    this.ignoreLocalResources = options.ignoreLocalResources ?? true;
    this.setImageFormat(options.imageFormat ?? '');
  }

  /** An empty text changes nothing. */
  setImageFormat(format: string): void {
    if (format === ImageFormats.WEBP || format === ImageFormats.AVIF) {
      this.imageFormat = format;
      Log.info(TAG, `Image format set to '${format}'`);
    } else if (format) {
      this.imageFormat = '';
      Log.warn(TAG, `Unsupported image format '${format}' - using default!`);
    }
  }

  getPictureUrl(request: PictureOptions & { readonly url: string }): string {
    const { url } = request;
    if (this.ignoreLocalResources && !HTTP_SCHEME.test(url)) return url;
    if (!this.serverUrl) {
      if (!this.isMissingServerLogged) Log.error(TAG, 'Server URL is not defined!');
      this.isMissingServerLogged = true;
      return url;
    }
    const source = encodeURI(this.filterUrl(url).replace(LONE_SURROGATE, '\ufffd'));
    const path = [...this.operationsOf(request), source].join('/');
    return `${this.serverUrl}/${this.thumborSign(path)}/${path}`;
  }

  /** The source as the path names it. */
  filterUrl(url: string): string {
    return url.replace(SCHEME_AND_SLASH, '');
  }

  thumborSign(path: string): string {
    if (!this.securityKey) return 'unsafe';
    let signature = this.signatureByPath.get(path);
    if (signature === undefined) {
      // The browser's own HMAC is asynchronous, and a tile needs its address while it renders.
      this.signWithKey ??= createHmacSha1(this.securityKey);
      signature = toUrlSafeAlphabet(bytesToBase64(this.signWithKey(path)));
      this.signatureByPath.set(path, signature);
    }
    return signature;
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
    if (this.smartEnabled) operations.push('smart');
    if (this.imageFormat) allFilters.push({ filterName: PictureFilterName.Format, arguments: [this.imageFormat] });
    if (allFilters.length > 0) operations.push(`filters:${allFilters.map(filterToText).join(':')}`);
    return operations;
  }
}

function filterToText(filter: PictureFilter): string {
  return `${filter.filterName}(${filter.arguments?.join(',') ?? ''})`;
}
