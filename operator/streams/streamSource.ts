export type StreamFormat = 'hls' | 'dash';

/** A catch-up programme is `onDemand` too: its positions count from its own start. */
export type StreamSubject =
  | { readonly kind: 'live'; readonly id: string; readonly isRadio: boolean }
  | { readonly kind: 'onDemand'; readonly id: string; readonly durationS: number };

export const MANIFEST_NAMES: Record<StreamFormat, string> = { hls: 'master.m3u8', dash: 'manifest.mpd' };

/** A playlist names every segment, so an address must not be able to ask for one of any length. */
const LONGEST_DURATION_S = 24 * 60 * 60;

const STREAM_PATH = /^(?:(?<service>live|radio)|on-demand\/(?<duration>[1-9]\d*))\/(?<id>[^/]+)\/(?<resource>.+)$/;

/** The address carries the whole subject, so that the streams need neither the catalogue nor any state. */
export function streamUrl(origin: string, subject: StreamSubject, format: StreamFormat): string {
  return `${origin}/streams/${folderOf(subject)}/${encodeURIComponent(subject.id)}/${MANIFEST_NAMES[format]}`;
}

/** Reads a path below "/streams/": whose stream it is, and which of the stream's resources. */
export function parseStreamPath(path: string): { subject: StreamSubject; resource: string } | undefined {
  const { service, duration, id: encodedId, resource } = STREAM_PATH.exec(path)?.groups ?? {};
  const id = encodedId && decodeId(encodedId);
  if (!id || !resource) return undefined;
  if (service) return { subject: { kind: 'live', id, isRadio: service === 'radio' }, resource };
  const durationS = Number(duration);
  return durationS <= LONGEST_DURATION_S ? { subject: { kind: 'onDemand', id, durationS }, resource } : undefined;
}

function folderOf(subject: StreamSubject): string {
  if (subject.kind === 'onDemand') return `on-demand/${Math.ceil(subject.durationS)}`;
  return subject.isRadio ? 'radio' : 'live';
}

function decodeId(encodedId: string): string | undefined {
  try {
    return decodeURIComponent(encodedId);
  } catch {
    return undefined;
  }
}
