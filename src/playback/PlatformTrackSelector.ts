import type { PlaybackStreamObject } from '../model/media/PlaybackStreamObject';
import { isSafariEngine } from '../platform/flags';

/** The preferred one first. */
const SUPPORTED_TYPES = isSafariEngine ? ['hls', 'mp4'] : ['dash', 'hls', 'mp4'];

export const PlatformTrackSelector = {
  selectSupportedStream(streams: readonly PlaybackStreamObject[]): PlaybackStreamObject | undefined {
    for (const type of SUPPORTED_TYPES) {
      const stream = streams.find((candidate) => candidate.type.toLowerCase() === type);
      if (stream) return stream;
    }
    return undefined;
  },
};
