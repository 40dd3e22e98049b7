export type StreamFormat = 'hls' | 'dash';

export const STREAMS_PATH = '/streams/';
/** What the addresses of the streams with advertisements have in common, and no other has. */
export const WITH_ADS_FOLDER = 'with-ads';
const UPRIGHT_FOLDER = 'upright';
const SPECIAL_TRACKS_FOLDER = 'special-tracks';

/** One at most. */
interface OnDemandTraits {
  readonly hasAds?: boolean;
  readonly isUpright?: boolean;
  readonly hasSpecialTracks?: boolean;
}

type Timeline =
  | { readonly kind: 'live'; readonly isRadio: boolean }
  /** A programme that has ended is one too. `durationS` leaves the advertisements out. */
  | ({ readonly kind: 'onDemand'; readonly durationS: number } & OnDemandTraits)
  /** Counts from the start of a programme that is on, and grows with the clock, also beyond that programme's end. */
  | { readonly kind: 'rolling'; readonly startS: number };

const ON_DEMAND_TRAITS: Readonly<Record<string, OnDemandTraits>> = {
  [WITH_ADS_FOLDER]: { hasAds: true },
  [UPRIGHT_FOLDER]: { isUpright: true },
  [SPECIAL_TRACKS_FOLDER]: { hasSpecialTracks: true },
};

export type StreamSubject = Timeline & {
  readonly id: string;
  /** Served as DASH only. */
  readonly isProtected?: boolean;
};

export const MANIFEST_NAMES: Record<StreamFormat, string> = { hls: 'master.m3u8', dash: 'manifest.mpd' };

/** By which a trouble tells the requests of a stream apart. A playlist is a manifest, and a track's header a segment. */
export const STREAM_PARTS = ['manifest', 'segment', 'subtitles', 'thumbnail'] as const;
export type StreamPart = (typeof STREAM_PARTS)[number];

/** A playlist names every segment, so an address must not be able to ask for one of any length. */
export const LONGEST_DURATION_S = 24 * 60 * 60;

const STREAM_PATH =
  /^(?<protection>protected\/)?(?:(?<service>live|radio)|(?<folder>on-demand|with-ads|upright|special-tracks|rolling)\/(?<seconds>[1-9]\d{0,9}))\/(?<id>[^/]+)\/(?<resource>.+)$/;

/** The address carries the whole subject, so that the streams need neither the catalogue nor any state. */
export function streamUrl(origin: string, subject: StreamSubject, format: StreamFormat): string {
  const folder = `${subject.isProtected ? 'protected/' : ''}${folderOf(subject)}`;
  return `${origin}${STREAMS_PATH}${folder}/${encodeURIComponent(subject.id)}/${MANIFEST_NAMES[format]}`;
}

/** Reads a path below "/streams/": whose stream it is, and which of the stream's resources. */
export function parseStreamPath(path: string): { subject: StreamSubject; resource: string } | undefined {
  const { protection, service, folder, seconds, id: encodedId, resource } = STREAM_PATH.exec(path)?.groups ?? {};
  const id = encodedId && decodeId(encodedId);
  const timeline = timelineOf(service ?? folder, Number(seconds));
  if (!id || !resource || !timeline) return undefined;
  return { subject: { ...timeline, id, ...(protection && { isProtected: true }) }, resource };
}

export function streamPartOf(path: string): StreamPart {
  if (/\.(m3u8|mpd)$/.test(path)) return 'manifest';
  if (path.endsWith('.vtt')) return 'subtitles';
  return path.endsWith('.jpg') ? 'thumbnail' : 'segment';
}

export function hasAds(subject: StreamSubject): boolean {
  return subject.kind === 'onDemand' && subject.hasAds === true;
}

function folderOf(timeline: Timeline): string {
  switch (timeline.kind) {
    case 'live':
      return timeline.isRadio ? 'radio' : 'live';
    case 'onDemand':
      return `${onDemandFolderOf(timeline)}/${Math.ceil(timeline.durationS)}`;
    case 'rolling':
      return `rolling/${Math.floor(timeline.startS)}`;
  }
}

function onDemandFolderOf({ hasAds, isUpright, hasSpecialTracks }: OnDemandTraits): string {
  if (hasAds) return WITH_ADS_FOLDER;
  if (hasSpecialTracks) return SPECIAL_TRACKS_FOLDER;
  return isUpright ? UPRIGHT_FOLDER : 'on-demand';
}

function timelineOf(folder: string | undefined, seconds: number): Timeline | undefined {
  if (folder === 'live' || folder === 'radio') return { kind: 'live', isRadio: folder === 'radio' };
  if (folder === 'rolling') return { kind: 'rolling', startS: seconds };
  if (!folder || seconds > LONGEST_DURATION_S) return undefined;
  return { kind: 'onDemand', durationS: seconds, ...ON_DEMAND_TRAITS[folder] };
}

function decodeId(encodedId: string): string | undefined {
  try {
    return decodeURIComponent(encodedId);
  } catch {
    return undefined;
  }
}
