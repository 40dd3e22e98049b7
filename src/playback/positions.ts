import { broadcastNowMs } from '../core/serverClock';
import { SECOND_MS } from '../core/time';

declare const space: unique symbol;

/** Seconds that say from where they count, so that a mix-up doesn't compile. Arithmetic gives plain numbers again. */
type Seconds<Space extends string> = number & { readonly [space]: Space };

/** What the native player reports and is sent, advertisements included. In a live stream it counts from the epoch. */
export type StreamPosition = Seconds<'stream'>;

/**
 * From the start of the programme that is followed, advertisements included: what a controller stores, and what an ad
 * session's info is asked about. It is the stream position, until a rolling buffer runs into another programme.
 */
export type EventPosition = Seconds<'event'>;

/** What the viewer sees and a bookmark holds: an event position without the advertisements. */
export type ContentPosition = Seconds<'content'>;

/** The moment of the broadcast that a position shows, by which the guide is asked. */
export type EpochSeconds = Seconds<'epoch'>;

export const streamPosition = (seconds: number) => seconds as StreamPosition;
export const eventPosition = (seconds: number) => seconds as EventPosition;
export const contentPosition = (seconds: number) => seconds as ContentPosition;
export const epochSeconds = (seconds: number) => seconds as EpochSeconds;

/** Knows where the advertisements lie. */
export interface AdTimeline {
  mapToUserPosition(position: EventPosition): number;
  mapToAbsolutePosition(position: ContentPosition): number;
}

/** `offset` is the stream position at which the followed programme starts. */
export function streamToEvent(position: StreamPosition, offset: StreamPosition): EventPosition {
  return eventPosition(position - offset);
}

export function eventToStream(position: EventPosition, offset: StreamPosition): StreamPosition {
  return streamPosition(position + offset);
}

/** Inside a break it answers the place where the break sits. */
export function eventToContent(position: EventPosition, ads: AdTimeline | undefined): ContentPosition {
  return contentPosition(ads ? ads.mapToUserPosition(position) : position);
}

/** A negative position lies in the programme before, which the timeline would turn into the start of this one. */
export function contentToEvent(position: ContentPosition, ads: AdTimeline | undefined): EventPosition {
  return eventPosition(ads && position >= 0 ? ads.mapToAbsolutePosition(position) : position);
}

/** For a stream that counts from the start of a programme. */
export function streamToEpoch(position: StreamPosition, streamStart: Date): EpochSeconds {
  return epochSeconds(dateToEpoch(streamStart) + position);
}

export function dateToEpoch(date: Date): EpochSeconds {
  return epochSeconds(date.getTime() / SECOND_MS);
}

/** Where the broadcast stands. */
export function epochNow(): EpochSeconds {
  return epochSeconds(broadcastNowMs() / SECOND_MS);
}

export function epochToDate(moment: EpochSeconds): Date {
  return new Date(moment * SECOND_MS);
}
