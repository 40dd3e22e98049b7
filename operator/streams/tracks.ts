import { Random } from '../random';
import type { StreamSubject } from './streamSource';

export const SEGMENT_S = 2;
/** A multiple of 8 s, the shortest run of segments that AAC frames (1024 samples at 48 kHz) fill exactly. */
export const LOOP_S = 16;
export const SEGMENTS_PER_LOOP = LOOP_S / SEGMENT_S;

export const CLIP_NAMES = ['dunes', 'sea', 'peaks', 'aurora'] as const;
/** Encoded like the others, so that its fragments fit behind their headers. It has no thumbnails. */
export const ADS_CLIP = 'advertisements';
/** For a device that is held upright. It has no thumbnails either. */
export const UPRIGHT_CLIP = 'upright';
export type ClipName = (typeof CLIP_NAMES)[number] | typeof ADS_CLIP | typeof UPRIGHT_CLIP;

export const VIDEO = { frameRate: 30, timescale: 90_000 } as const;

export interface Rendition {
  readonly name: string;
  readonly width: number;
  readonly height: number;
  readonly codec: string;
  readonly bandwidth: number;
}

/** The bandwidths are those of real television, for the player's choice of quality; the clips need far less. */
export const RENDITIONS: readonly Rendition[] = [
  { name: '360p', width: 640, height: 360, codec: 'avc1.64001e', bandwidth: 800_000 },
  { name: '720p', width: 1280, height: 720, codec: 'avc1.64001f', bandwidth: 2_500_000 },
  { name: '1080p', width: 1920, height: 1080, codec: 'avc1.640028', bandwidth: 5_000_000 },
];
/** A phone needs no more. */
export const UPRIGHT_RENDITIONS: readonly Rendition[] = [
  { name: '360p', width: 360, height: 640, codec: 'avc1.64001e', bandwidth: 800_000 },
  { name: '720p', width: 720, height: 1280, codec: 'avc1.64001f', bandwidth: 2_500_000 },
];

export const SOUND = { codec: 'mp4a.40.2', sampleRate: 48_000, channels: 2, bandwidth: 64_000 } as const;

/** The first is the default. */
export const LANGUAGES = [
  { code: 'en', label: 'English' },
  { code: 'he', label: 'עברית' },
] as const;
export type LanguageCode = (typeof LANGUAGES)[number]['code'];

export const THUMBNAILS = { width: 320, height: 180, bandwidth: 32_000 } as const;

/**
 * A sheet has a tile for each segment. Live sheets can't be longer than the other segments: the last moments would
 * have no thumbnail, and Shaka Player would keep three sheets behind the edge of an HLS stream.
 */
export const SHEETS = { live: { columns: 1, rows: 1 }, onDemand: { columns: 4, rows: 2 } } as const;
export type Sheet = (typeof SHEETS)[keyof typeof SHEETS];

export interface LanguageTrack {
  readonly kind: 'sound' | 'subtitles';
  readonly language: LanguageCode;
  /** "unnamed" keeps its language to itself. */
  readonly trait?: 'description' | 'surround' | 'forced' | 'unnamed';
}

export type Track =
  | { readonly kind: 'video'; readonly rendition: Rendition }
  | LanguageTrack
  | { readonly kind: 'thumbnails'; readonly sheet: Sheet };

export const SEGMENT_EXTENSIONS: Record<Track['kind'], string> = {
  video: 'm4s',
  sound: 'm4s',
  subtitles: 'vtt',
  thumbnails: 'jpg',
};
export const INIT_NAME = 'init.mp4';
export const PLAYLIST_NAME = 'playlist.m3u8';

/** Listed before the plain ones, where whoever takes the first of a language meets them. */
const SPECIAL_TRACKS: readonly LanguageTrack[] = [
  { kind: 'sound', language: 'en', trait: 'description' },
  { kind: 'sound', language: 'en', trait: 'surround' },
  { kind: 'subtitles', language: 'en', trait: 'forced' },
  { kind: 'subtitles', language: 'he', trait: 'unnamed' },
];

export function hasPicture(subject: StreamSubject): boolean {
  return subject.kind !== 'live' || !subject.isRadio;
}

function isUpright(subject: StreamSubject): boolean {
  return subject.kind === 'onDemand' && subject.isUpright === true;
}

export function hasSpecialTracks(subject: StreamSubject): boolean {
  return subject.kind === 'onDemand' && subject.hasSpecialTracks === true;
}

export function languageTracks(subject: StreamSubject, kind: LanguageTrack['kind']): readonly LanguageTrack[] {
  const special = hasSpecialTracks(subject) ? SPECIAL_TRACKS.filter((track) => track.kind === kind) : [];
  return [...special, ...LANGUAGES.map(({ code }) => ({ kind, language: code }))];
}

/** A surround sound is one by its label alone. */
export function channelsOf({ trait }: LanguageTrack): number {
  return trait === 'surround' ? 6 : SOUND.channels;
}

export function labelOf({ language }: LanguageTrack): string {
  return LANGUAGES.find(({ code }) => code === language)?.label ?? '';
}

export function renditionsOf(subject: StreamSubject): readonly Rendition[] {
  return isUpright(subject) ? UPRIGHT_RENDITIONS : RENDITIONS;
}

/** One at most. */
export function thumbnailTracks(subject: StreamSubject): readonly (Track & { kind: 'thumbnails' })[] {
  if (isUpright(subject)) return [];
  return [{ kind: 'thumbnails', sheet: subject.kind === 'onDemand' ? SHEETS.onDemand : SHEETS.live }];
}

export function layoutOf({ columns, rows }: Sheet): string {
  return `${columns}x${rows}`;
}

/** Also the track's folder in the addresses. */
export function trackName(track: Track): string {
  if (track.kind === 'thumbnails') return track.kind;
  if (track.kind === 'video') return `${track.kind}-${track.rendition.name}`;
  return [track.kind, track.language, track.trait].filter(Boolean).join('-');
}

export function findTrack(subject: StreamSubject, name: string): Track | undefined {
  const tracks = hasPicture(subject) ? televisionTracks(subject) : languageTracks(subject, 'sound');
  return tracks.find((track) => trackName(track) === name);
}

function televisionTracks(subject: StreamSubject): readonly Track[] {
  const pictures = renditionsOf(subject).map((rendition): Track => ({ kind: 'video', rendition }));
  const [sounds, subtitles] = [languageTracks(subject, 'sound'), languageTracks(subject, 'subtitles')];
  return [...pictures, ...sounds, ...subtitles, ...thumbnailTracks(subject)];
}

export function segmentDurationS(track: Track): number {
  return track.kind === 'thumbnails' ? track.sheet.columns * track.sheet.rows * SEGMENT_S : SEGMENT_S;
}

/** Ids that count up take the clips in turn, so that a zap to the next channel changes the picture. */
export function clipOf(subject: StreamSubject): ClipName {
  if (isUpright(subject)) return UPRIGHT_CLIP;
  const { id } = subject;
  const count = Number(/\d{1,9}$/.exec(id)?.[0]);
  return CLIP_NAMES[count % CLIP_NAMES.length] ?? new Random(id).pick(CLIP_NAMES);
}
