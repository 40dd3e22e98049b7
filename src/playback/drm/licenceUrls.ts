import { objectToRequestParams } from '../../backoffice/core/http/forms';
import { mw } from '../../core/mw';
import type { QueryValue } from '../../core/url';
import type { DrmProperties } from '../../platform/nativePlayer';

export type LicenceParameters = Readonly<Record<string, QueryValue>>;

/** Those of the settings, with the parameters. A system for which the operator names no address gets none. */
export function getLicenceUrls(parameters: LicenceParameters): DrmProperties {
  const { WidevineLicenseURL: widevine, FairPlayLicenseURL: fairPlay } = mw.configuration.drm;
  const query = `?${objectToRequestParams(parameters)}`;
  return {
    widevineLicenseUrl: widevine ? widevine + query : undefined,
    fairplayLicenseUrl: fairPlay ? fairPlay + query : undefined,
  };
}
