/*
 * Turns typed arguments into request descriptions for the JSON back office. A method picks an
 * endpoint, hands `requestTo` the values that go with it, and spreads a body, query parameters,
 * headers or flags over the result. No state is kept between calls, so the static methods can be
 * called in any order, and nothing happens until the caller passes the returned `Vrx8Request` on.
 */
import type { QueryParams } from '../../core/url';
import type { HeaderMap, Vrx8Request } from './Vrx8Request';
import { requestTo } from './Vrx8Request';
import { Vrx8Endpoints } from './wire/endpoints';

/** What the back office is told about the client when it asks for a ticket. */
export interface ClientMetadata {
  readonly name: string;
  readonly version: string;
  readonly os: { readonly name: string; readonly version: string };
  readonly device: { readonly type: string; readonly manufacturer: string; readonly model: string };
  readonly supportedDrms: readonly string[];
}

/** A stream that counts towards the account's limit. */
export interface CountedStream {
  readonly streamId: string;
  readonly assetId: string;
  readonly deviceId: string | undefined;
}

/** Builds the requests of the JSON back office, and sends none. */
export class Vrx8Api {
  static getProfiles(): Vrx8Request {
    return requestTo(Vrx8Endpoints.getProfiles, {});
  }

  static getProfile(profileId: string): Vrx8Request {
    return requestTo(Vrx8Endpoints.getProfile, { profileId });
  }

  static getConsentInfoList(profileId: string): Vrx8Request {
    return requestTo(Vrx8Endpoints.getConsentInfoList, { profileId });
  }

  static getDevices(): Vrx8Request {
    return requestTo(Vrx8Endpoints.getDevices, {});
  }

  static registerDevice(device: { uid: string; name: string; token?: string }): Vrx8Request {
    // `JSON.stringify` leaves out a `token` that is undefined, so the body then has only `uid` and
    // `name`.
    return { ...requestTo(Vrx8Endpoints.registerDevice, {}), body: JSON.stringify(device) };
  }

  static getChannels(language: string): Vrx8Request {
    return { ...requestTo(Vrx8Endpoints.getChannels, {}), queryParams: { language } };
  }

  static getEPG(stationIds: readonly string[], start: Date, end: Date): Vrx8Request {
    // The ids become one comma-separated value, and an empty list becomes an empty string. Both
    // times lose their seconds and are not rounded: an end of 18:30:59 UTC is asked for as 18:30Z.
    const queryParams = { stationIds: stationIds.join(','), startTime: toMinute(start), endTime: toMinute(end) };
    return { ...requestTo(Vrx8Endpoints.getEPG, {}), queryParams };
  }

  static getContent(filters: readonly string[], queryParams: QueryParams, additionalHeaders: HeaderMap): Vrx8Request {
    return { ...requestTo(Vrx8Endpoints.getContent, { filters }), queryParams, additionalHeaders };
  }

  static createPlaybackSession(
    assetId: string,
    offline: boolean | undefined,
    clientMetadata: ClientMetadata,
  ): Vrx8Request {
    // `offline` travels as the text "true" or "false". When it is undefined the optional call
    // gives undefined, and the key is missing from the body.
    const body = JSON.stringify({ assetId, offline: offline?.toString(), clientMetadata });
    return { ...requestTo(Vrx8Endpoints.createPlaybackSession, {}), body, secret: true, isRefusalExpected: true };
  }

  /**
   * `streamId` goes to the endpoint and is kept out of the body, which holds whatever else the
   * object carries.
   */
  static sendConcurrencyControl({ streamId, ...rest }: CountedStream): Vrx8Request {
    return { ...requestTo(Vrx8Endpoints.sendConcurrencyControl, { streamId }), body: JSON.stringify(rest) };
  }

  static keepAlivePlaybackSession({ streamId, ...rest }: CountedStream): Vrx8Request {
    return { ...requestTo(Vrx8Endpoints.keepAlivePlaybackSession, { streamId }), body: JSON.stringify(rest) };
  }

  /**
   * Unlike the two methods above, this one sends the asset and the device as query parameters and
   * has no body.
   */
  static deletePlaybackSession({ streamId, ...queryParams }: CountedStream): Vrx8Request {
    return { ...requestTo(Vrx8Endpoints.deletePlaybackSession, { streamId }), queryParams };
  }
}

/** "2025-03-01T18:30Z" */
function toMinute(date: Date): string {
  // `toISOString` always writes UTC, and its first 16 characters end with the minute:
  // "2025-03-01T18:30:45.123Z" gives "2025-03-01T18:30". An invalid date throws a `RangeError`
  // here.
  return `${date.toISOString().slice(0, 16)}Z`;
}
