import type { RecordingObject } from '../recordings/RecordingObject';
import type { MaybeMedia } from './guards';
import { isEvent, isRecording, isSeries, isTitle } from './guards';
import type { MediaObject } from './MediaObject';
import type { TitleObject } from './TitleObject';

export function areMediaArraysEqual(first: readonly MediaObject[], second: readonly MediaObject[]): boolean {
  return first.length === second.length && first.every((media, index) => media.equals(second[index]));
}

export function getRecordingForMedia(
  media: MaybeMedia,
  recordings: readonly RecordingObject[],
  seriesRecording?: RecordingObject,
): RecordingObject | undefined {
  if (isEvent(media)) return recordings.find((recording) => recording.event?.id === media.id);
  return isSeries(media) ? seriesRecording : undefined;
}

export function findPlayableRecording(recordings: readonly RecordingObject[]): RecordingObject | undefined {
  return recordings.find((recording) => recording.isPlayAllowed());
}

export function filterMediaNotExcludedFromContinueWatching(media: MaybeMedia): RecordingObject | TitleObject | null {
  return (isRecording(media) || isTitle(media)) && !media.excludedFromContinueWatching ? media : null;
}

export function compareByTitleAscending(a: MediaObject, b: MediaObject): number {
  return a.name.localeCompare(b.name);
}

export function compareByTitleDescending(a: MediaObject, b: MediaObject): number {
  return compareByTitleAscending(b, a);
}

/** An item that was never viewed is equal to any other. */
export function compareByLastViewDateAscending(a: MediaObject, b: MediaObject): number {
  return a.lastViewDate && b.lastViewDate ? a.lastViewDate.getTime() - b.lastViewDate.getTime() : 0;
}

export function compareByLastViewDateDescending(a: MediaObject, b: MediaObject): number {
  return compareByLastViewDateAscending(b, a);
}
