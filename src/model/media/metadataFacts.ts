import { Log } from '../../core/log';
import type { MaybeMedia } from './guards';
import { isRecording, isSingleRecording, isSportEvent, isTitle } from './guards';
import type { MediaObject } from './MediaObject';
import { findMetadata, getShortestSynopsis } from './mediaDescription';
import type { BaseMetadata, Credits } from './metadata';
import { InvalidMetadata } from './metadata';
import { NONE } from './none';

// Apart from `mediaDescription.ts`, which every start loads: only later screens ask for these.

const METADATA_TAG = 'MediaUtils.getMetadataFromMedia';

/** Asking for that of a kind without metadata is a fault: it is logged, and the answer is empty. */
export function getMetadataFromMedia(media: MediaObject): BaseMetadata {
  const metadata = findMetadata(media);
  if (metadata) return metadata;
  if (!isRecording(media)) Log.error(METADATA_TAG, `Unsupported media type: ${media.getType()}`);
  else if (!isSingleRecording(media)) Log.error(METADATA_TAG, 'Metadata is only available for single recording');
  return new InvalidMetadata();
}

export function getMediaCredits(media: MediaObject | null | undefined): Pick<BaseMetadata, 'actors' | 'directors'> {
  const metadata = media && getMetadataFromMedia(media);
  return { actors: metadata?.actors ?? NONE, directors: metadata?.directors ?? NONE };
}

export function getCreditsFullName({ firstName, lastName }: Credits): string {
  return `${firstName} ${lastName}`.trim();
}

/** A title or a game of which nothing at all is known. */
export function isInvalidMedia(media: MaybeMedia): boolean {
  if (!isTitle(media) && !isSportEvent(media)) return false;
  return !media.name && media.contents.length === 0 && !getShortestSynopsis(media.metadata);
}

/** A test for the items that share a genre with this one. */
export function genresIntersect({ metadata }: { readonly metadata: BaseMetadata }): (media: MediaObject) => boolean {
  const codes = new Set(metadata.genres.map(({ code }) => code));
  return (media) => findMetadata(media)?.genres.some(({ code }) => codes.has(code)) ?? false;
}

/** What has no year, such as a channel, comes first. */
export function compareByProductionYearAscending(a: MediaObject, b: MediaObject): number {
  const yearOf = (media: MediaObject) => findMetadata(media)?.productionYear ?? -1;
  return yearOf(a) - yearOf(b);
}
