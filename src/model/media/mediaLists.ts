/*
 * Compares, searches and sorts lists of media items. The comparators have the sign that Array.sort
 * expects, and none of the functions changes a list it is given.
 */
import type { RecordingObject } from '../recordings/RecordingObject';
import { RecordingStatus } from '../recordings/recordingTypes';
import type { MediaObject } from './MediaObject';

export function areMediaArraysEqual(first: readonly MediaObject[], second: readonly MediaObject[]): boolean {
  // The order counts, too. Lengths are compared first, so that second[index] exists for each item
  // that is looked at.
  return first.length === second.length && first.every((media, index) => media.equals(second[index]));
}

/** Of these nothing was recorded, though a back office may name contents. */
const WITHOUT_PICTURE: readonly (RecordingStatus | undefined)[] = [RecordingStatus.Scheduled, RecordingStatus.Failed];

/**
 * The first match in the order of the list wins, so a caller with a preference has to sort
 * beforehand.
 */
export function findPlayableRecording(recordings: readonly RecordingObject[]): RecordingObject | undefined {
  return recordings.find((recording) => recording.isPlayAllowed() && !WITHOUT_PICTURE.includes(recording.status));
}

export function compareByTitleAscending(a: MediaObject, b: MediaObject): number {
  return a.name.localeCompare(b.name);
}

/** An item that was never viewed is equal to any other. */
export function compareByLastViewDateAscending(a: MediaObject, b: MediaObject): number {
  return a.lastViewDate && b.lastViewDate ? a.lastViewDate.getTime() - b.lastViewDate.getTime() : 0;
}

export function compareByLastViewDateDescending(a: MediaObject, b: MediaObject): number {
  // Swapping the arguments turns the order round: dates of 1 and 2 milliseconds give 1, so the
  // later one goes first.
  return compareByLastViewDateAscending(b, a);
}
