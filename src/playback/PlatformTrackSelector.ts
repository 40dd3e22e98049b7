import type { PlaybackStreamObject } from '../model/media/PlaybackStreamObject';
import { isSafariEngine } from '../platform/flags';

/** Told by what a type contains, which may be "DASH_WIDEVINE" or "application/x-mpegURL". */
const FORMATS = { dash: /dash|mpd/i, hls: /hls|m3u8|mpegurl/i, mp4: /mp4/i };

/** The preferred one first. */
const SUPPORTED_FORMATS = isSafariEngine ? ['hls', 'mp4'] : ['dash', 'hls', 'mp4'];

export const PlatformTrackSelector = {
  selectSupportedStream(streams: readonly PlaybackStreamObject[]): PlaybackStreamObject | undefined {
    for (const format of SUPPORTED_FORMATS) {
      const stream = streams.find((candidate) => formatOf(candidate) === format);
      if (stream) return stream;
    }
    // A live event's address comes with its ticket, whatever its type is called.
    return streams.find((candidate) => !candidate.url && !formatOf(candidate));
  },
};

function formatOf({ type }: PlaybackStreamObject): string | undefined {
  return Object.entries(FORMATS).find(([, pattern]) => pattern.test(type))?.[0];
}
