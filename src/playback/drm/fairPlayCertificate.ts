import { httpFetch } from '../../backoffice/core/http/httpFetch';
import { createLogId } from '../../backoffice/core/http/httpLog';
import { HttpStatus } from '../../backoffice/core/http/httpVocabulary';
import { bytesToBase64 } from '../../core/base64';
import { MWError, notSupported } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { hasFairPlay, isAndroid, isApple } from '../../platform/flags';

const TAG = 'getFairPlayCertificate';

export type Headers = Readonly<Record<string, string>>;

/** Bytes in a browser, Base64 on Apple's devices. */
export type FairPlayCertificate = Uint8Array | string;

const BlobFetcher = {
  /** As Base64, since only text crosses to a native player. That of Android takes no certificate. */
  async fetchBlobEncoded(url: string, headers: Headers = {}): Promise<string> {
    return isAndroid ? '' : bytesToBase64(await fetchBytes(url, headers, createLogId()));
  },
};

/** Answers nothing, and asks nobody, on a device without FairPlay. */
export async function getFairPlayCertificate(
  url: string,
  headers: Headers = {},
): Promise<FairPlayCertificate | undefined> {
  if (!hasFairPlay) return undefined;
  const logId = createLogId();
  try {
    return await (isApple ? BlobFetcher.fetchBlobEncoded(url, headers) : fetchBytes(url, headers, logId));
  } catch (error) {
    Log.error(TAG, isApple ? 'fetchBlobEncoded error:' : `${logId} Error fetching FairPlay certificate`, error);
    throw error;
  }
}

async function fetchBytes(url: string, headers: Headers, logId: string): Promise<Uint8Array> {
  const response = await httpFetch(url, { headers }, { logId, secret: true, expects: 'bytes' });
  if (response.status !== HttpStatus.Ok) {
    const message = `getFairPlayCertificate failed: ${response.status} ${response.statusText}`;
    throw new MWError(MWErrorType.DrmLicenseServerError, message);
  }
  if (!response.arrayBuffer) throw notSupported('Reading a binary answer');
  return new Uint8Array(await response.arrayBuffer());
}
