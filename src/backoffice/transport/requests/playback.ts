/*
 * Builds the requests around playing an asset: the ticket, the checks before it, and the stream
 * that is counted while it plays. The three requests for a counted stream share one address made
 * of its id, and differ by method: POST, PUT and DELETE.
 */
import { Vrx8Endpoints } from '../protocol/endpoints';
import type { Vrx8Request } from '../Vrx8Request';
import { requestTo, withBody, withSecretBody } from '../Vrx8Request';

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

export function createPlaybackSession(
  assetId: string,
  offline: boolean | undefined,
  clientMetadata: ClientMetadata,
): Vrx8Request {
  // The flag is sent as the text "true" or "false". If it is undefined, `JSON.stringify` leaves
  // the field out, so "not said" stays distinct from "false".
  const body = { assetId, offline: offline?.toString(), clientMetadata };
  return { ...withSecretBody(requestTo(Vrx8Endpoints.createPlaybackSession, {}), body), isRefusalExpected: true };
}

export function getLiveEventsStatuses(ids: readonly string[], clientMetadata: ClientMetadata): Vrx8Request {
  return withBody(requestTo(Vrx8Endpoints.getLiveEventsStatuses, {}), { ids, clientMetadata });
}

export function geoLocationPlaybackCheck(assetId: string): Vrx8Request {
  return { ...requestTo(Vrx8Endpoints.geoLocationPlaybackCheck, { assetId }), isRefusalExpected: true };
}

export function sendConcurrencyControl({ streamId, ...rest }: CountedStream): Vrx8Request {
  // The stream id is taken out for the path and not repeated in the body. An undefined `deviceId`
  // drops out of the JSON.
  return withBody(requestTo(Vrx8Endpoints.sendConcurrencyControl, { streamId }), rest);
}

export function keepAlivePlaybackSession({ streamId, ...rest }: CountedStream): Vrx8Request {
  return withBody(requestTo(Vrx8Endpoints.keepAlivePlaybackSession, { streamId }), rest);
}

export function deletePlaybackSession({ streamId, ...queryParams }: CountedStream): Vrx8Request {
  // Asset and device go into the address here, so this request has no body.
  return { ...requestTo(Vrx8Endpoints.deletePlaybackSession, { streamId }), queryParams };
}
