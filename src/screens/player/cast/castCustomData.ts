import { boProxy } from '../../../backoffice/core/boProxy';
import { mw } from '../../../core/mw';
import { SECOND_MS } from '../../../core/time';
import { isChannel, isEvent, isRecording, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { getMediaDuration } from '../../../model/media/mediaDuration';
import { ContentType } from '../../../model/media/mediaTypes';
import { RecordingType } from '../../../model/recordings/recordingTypes';
import type { CastMediaReport } from '../../../platform/cast';
import { ChromecastMediaType } from '../../../platform/cast';

/** Of the record that a receiver is sent. One of another version refuses it. */
export const INTERFACE_VERSION = 1;

function findCastType(media: MediaObject): ChromecastMediaType {
  if (isEvent(media)) return ChromecastMediaType.TSTV;
  if (isTitle(media)) return ChromecastMediaType.VOD;
  if (isRecording(media)) return ChromecastMediaType.NPVR;
  return isChannel(media) ? ChromecastMediaType.LIVE : ChromecastMediaType.UNKNOWN;
}

const CONTENT_TYPES: Record<ChromecastMediaType, ContentType> = {
  [ChromecastMediaType.TSTV]: ContentType.TSTV,
  [ChromecastMediaType.VOD]: ContentType.VOD,
  [ChromecastMediaType.NPVR]: ContentType.NPVR,
  [ChromecastMediaType.LIVE]: ContentType.LIVE,
  [ChromecastMediaType.UNKNOWN]: ContentType.VOD,
};

export function findCastContentType(media: MediaObject): ContentType {
  return CONTENT_TYPES[findCastType(media)];
}

/** Tells a receiver, which runs this application too, what to play, for whom, and by which settings. */
export async function mediaToCustomData(
  media: MediaObject,
  position: number,
  contentType = findCastContentType(media),
  debugMode = false,
) {
  const { configuration, customer } = mw;
  const { sso } = boProxy;
  const type = findCastType(media);
  const [BOURL, BOToken] = await Promise.all([sso.getBoUrl(), sso.getToken()]);
  return {
    ZVFFConfig: {
      profile: configuration.zvffProfileName,
      backoffice: configuration.backOfficeCode,
      zvfd: configuration.chromecastZvfd,
    },
    BOConfig: { BOURL },
    SSOConfig: { BOToken, widevineURL: configuration.drm.WidevineLicenseURL, countryCode: sso.getCountryCode() },
    customer: {
      ssoId: sso.getIdentity().id || '',
      id: customer.id ?? '',
      simSubRegionId: customer.regionId ?? '',
      deviceId: customer.currentDevice?.id ?? '',
      profileId: customer.currentProfile?.id ?? '',
      mainProfileId: customer.mainProfile?.id ?? '',
      isAnonymous: customer.isAnonymous,
    },
    media: {
      id: media.id,
      type,
      position,
      ...(type !== ChromecastMediaType.LIVE && { duration: getMediaDuration(media, contentType) / SECOND_MS }),
      vendor: media.vendor,
    },
    zorvanChromecastInterfaceVersion: INTERFACE_VERSION,
    debugMode,
  };
}

/** What a receiver says that it plays. */
export async function getMediaByChromecastMedia({
  id,
  type,
  vendor,
}: CastMediaReport): Promise<MediaObject | undefined> {
  switch (type) {
    case ChromecastMediaType.LIVE:
      return mw.catalog.getChannelById(id);
    case ChromecastMediaType.VOD:
      return mw.catalog.getTitleById(id, { vendor });
    case ChromecastMediaType.NPVR:
      return (await boProxy.bo.getRecordings({ id, type: RecordingType.Single }))[0];
    case ChromecastMediaType.TSTV:
      return mw.catalog.getEventById(id);
    default:
      return undefined;
  }
}
