/*
 * Collects what an ad server is told about a playback and packs it into a single encoded header.
 * Device, viewer, content and ad service each supply a group of fields; the slow ones are fetched
 * side by side, and the groups are then merged in a fixed order in which later ones win. The guide
 * and the ad service get limited patience, and their failure costs only their own fields. Personal
 * ids are added only when ad tracking is not limited.
 */
import { boProxy } from '../../backoffice/core/boProxy';
import { findDeviceId, findIdentityId } from '../../backoffice/core/deviceIdentifiers';
import { RequestHeadersKeys } from '../../backoffice/core/http/httpVocabulary';
import type { PlaybackSession } from '../../backoffice/core/playback/PlaybackSession';
import { viewershipReporterId } from '../../backoffice/core/RootReporter';
import { encodeObject } from '../../core/base64';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { SECOND_MS } from '../../core/time';
import { waitAtMost } from '../../core/timers';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { isChannel, isContent, isTitle } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { findMetadata, formatGenres } from '../../model/media/mediaDescription';
import { isSeriesEpisode } from '../../model/media/mediaParts';
import { IFARequestParameters } from '../../model/media/mediaTypes';
import { OnDemandObject } from '../../model/media/OnDemandObject';
import type { Playable } from '../../model/media/Playable';
import { deviceInfo } from '../../platform/deviceInfo';
import { appVersion } from '../../platform/environment';
import { ContentLivestreamFlag } from './adTypes';

const TAG = 'AdvertisementHeaders';

/** The picture waits for these headers, and a slow guide is worth less than a quick change of channel. */
const GUIDE_PATIENCE_MS = 300;

/** The device's advertising platform may ask a service of its own. */
const AD_SERVICE_PATIENCE_MS = 2 * SECOND_MS;

/** What the ad server is told of who watches what. A member without a value is not sent. */
export type AdvertisementParameters = Record<string, unknown>;

export interface AdvertisementRequest {
  readonly contentLocation?: string;
  /** False for a stream without an ad session: its start takes the programme only if that is in memory. */
  readonly waitsForGuide?: boolean;
}

interface Playback {
  readonly media?: MediaObject;
  readonly playable?: Playable;
  readonly session?: Pick<PlaybackSession, 'id'>;
}

/** Leaves out what can't be found out. A kind of playback has the last word, with fields of its own. */
export async function getAdvertisementHeaders(
  playback: Playback,
  request: AdvertisementRequest,
  ownFields?: AdvertisementParameters,
): Promise<Readonly<Record<string, string>>> {
  const { media, playable } = playback;
  // Run together, the lookups cost as much time as the slowest and not their sum. One rejection
  // rejects the whole call, so a fetcher added here has to catch the failures it wants to survive.
  const [isTrackingLimited, ifaFields, contentFields, serviceFields] = await Promise.all([
    deviceInfo.isAdTrackingLimited(),
    fetchIFAFields(),
    media && fetchContentFields(media, request.waitsForGuide === false ? 0 : GUIDE_PATIENCE_MS),
    media && fetchAdServiceFields(media, playable),
  ]);
  // The order of the spreads is the order of precedence: if the service says cw is "theirs" and
  // ownFields says 12, then 12 is sent. A group that is undefined or false adds nothing, but a
  // member that is present with the value undefined still hides an earlier one.
  const record = {
    ...getViewingFields(playback, request),
    ...(!isTrackingLimited && getPersonalIds()),
    ...ifaFields,
    ...contentFields,
    ...serviceFields,
    ...ownFields,
  };
  return { [RequestHeadersKeys.XClientParams]: encodeObject(record) };
}

function prepareContentLocationParameter(location: string, media: MediaObject | undefined): string {
  // Whatever is not a series episode counts as a movie, a channel or absent media included. "Top
  // Row" becomes "top-row_shows" for an episode and "top-row_movies" for a film.
  const kind = isTitle(media) && isSeriesEpisode(media) ? 'shows' : 'movies';
  return `${location.toLowerCase().replace(/ /g, '-')}_${kind}`;
}

function getViewingFields({ media, playable, session }: Playback, { contentLocation }: AdvertisementRequest) {
  // The start time and the session id come from the current viewership event where there is one,
  // so that both describe the same playback. Otherwise the present time and the id of the given
  // session stand in.
  const viewership = boProxy.reportersBuilder?.reporter.findCurrentEventData(viewershipReporterId);
  const externalIds = isContent(playable) ? playable.externalIds : {};
  // External ids are sent only if at least one of them has a value. Fields from getAdsParams() can
  // replace those written above them but not those below.
  return {
    asset_external_ids: Object.values(externalIds).some(Boolean) ? externalIds : undefined,
    device: deviceInfo.deviceType,
    app_version: appVersion,
    signed_in: !mw.customer.isAnonymous,
    playback_start_timestamp: viewership?.eventTimestamp ?? Date.now(),
    content_location: contentLocation ? prepareContentLocationParameter(contentLocation, media) : undefined,
    ...deviceInfo.getAdsParams(),
    client_section: deviceInfo.deviceType,
    app_bundle: deviceInfo.getBundleId(),
    playback_session_id: viewership?.eventId ?? session?.id,
  };
}

/** By any of them, a viewer who has reset the advertising identifier would be known again. */
function getPersonalIds() {
  // An unknown device id is sent as an empty string, whereas an unknown customer or profile is
  // left out. The profile also needs its own setting.
  return {
    customer_id: findIdentityId() || undefined,
    device_id: findDeviceId() ?? '',
    profile_id: mw.configuration.advertisingPassingPersonalIdsEnabled ? mw.customer.currentProfile?.id : undefined,
  };
}

async function fetchIFAFields(): Promise<AdvertisementParameters> {
  // With the setting off, the device is not asked and not even the limit flag is sent.
  const parameters = mw.configuration.ifaEnabled ? await deviceInfo.getIFAParameters() : undefined;
  if (!parameters) return {};
  const { limitAdTracking, ifa, ifaType } = parameters;
  const identifier = {
    [IFARequestParameters.Ifa]: ifa || undefined,
    [IFARequestParameters.IfaType]: ifaType || undefined,
  };
  // Under limited tracking the flag goes out alone, without the identifier and its type.
  return { [IFARequestParameters.LimitAdTracking]: limitAdTracking, ...(!limitAdTracking && identifier) };
}

async function fetchContentFields(media: MediaObject, patienceMs: number): Promise<AdvertisementParameters> {
  const { coppa = 0, genres = [] } = findMetadata(media) ?? {};
  // Only a channel has to ask the guide for what is on; other media carry their own name and can
  // answer at once.
  const programme = isChannel(media)
    ? await fetchChannelFields(media, patienceMs)
    : { content_title: media.name, content_language: isTitle(media) ? media.language : '' };
  // Genres are given for titles only, and a list of ratings that is empty leaves the rating out.
  return {
    provider_name: (media instanceof OnDemandObject && media.contentProvider) || undefined,
    coppa,
    content_genre: isTitle(media) && genres.length > 0 ? formatGenres(genres) : undefined,
    content_id: media.id,
    ...programme,
    content_livestream: isChannel(media) ? ContentLivestreamFlag.True : ContentLivestreamFlag.False,
    content_rating: media.pcRatings[0]?.value,
  };
}

async function fetchChannelFields(channel: ChannelObject, patienceMs: number): Promise<AdvertisementParameters> {
  // A lookup that fails and one that outlasts the patience end alike: the event is undefined, and
  // of these fields only the channel's name is sent.
  const event = await waitAtMost(patienceMs, mw.catalog.getCurrentEvent(channel)).catch((error: unknown) => {
    Log.debug(TAG, "addChannelAdHeaders: couldn't get current event:", error);
    return undefined;
  });
  return { channel_name: channel.name, content_title: event?.name, content_language: event?.language };
}

async function fetchAdServiceFields(media: MediaObject, playable?: Playable): Promise<AdvertisementParameters> {
  // The service is asked only about content, so a channel never waits for it.
  if (!isContent(playable)) return {};
  // The block also catches an error thrown before getAdHeaders() returns its promise.
  try {
    const fields = await waitAtMost(AD_SERVICE_PATIENCE_MS, mw.adService.getAdHeaders(playable, media));
    Log.debug(TAG, 'Adding content ad headers:', fields);
    return fields ?? {};
  } catch (error) {
    Log.error(TAG, 'Error getting content ad headers from AdService:', error);
    return {};
  }
}
