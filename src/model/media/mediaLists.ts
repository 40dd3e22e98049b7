import type { RecordingObject } from '../recordings/RecordingObject';
import type { MediaObject } from './MediaObject';

export function areMediaArraysEqual(first: readonly MediaObject[], second: readonly MediaObject[]): boolean {
  return first.length === second.length && first.every((media, index) => media.equals(second[index]));
}

export function findPlayableRecording(recordings: readonly RecordingObject[]): RecordingObject | undefined {
  return recordings.find((recording) => recording.isPlayAllowed());
}

export function compareByTitleAscending(a: MediaObject, b: MediaObject): number {
  return a.name.localeCompare(b.name);
}

/** An item that was never viewed is equal to any other. */
export function compareByLastViewDateAscending(a: MediaObject, b: MediaObject): number {
  return a.lastViewDate && b.lastViewDate ? a.lastViewDate.getTime() - b.lastViewDate.getTime() : 0;
}

export function compareByLastViewDateDescending(a: MediaObject, b: MediaObject): number {
  return compareByLastViewDateAscending(b, a);
}
