import { readFileSync } from 'node:fs';
import type { Clock } from '../clock';
import type { Reply } from '../reply';
import { clipFiles } from './clipFiles';
import { dashManifest } from './dashManifest';
import { masterPlaylist, mediaPlaylist } from './hlsPlaylists';
import type { LoopFormat } from './LoopedTrack';
import { LoopedTrack } from './LoopedTrack';
import { loopedSheet } from './loopedSheet';
import { isSegmentServed } from './segmentRange';
import type { StreamSubject } from './streamSource';
import { MANIFEST_NAMES, parseStreamPath } from './streamSource';
import { subtitleSegment } from './subtitles';
import type { Track } from './tracks';
import {
  clipOf,
  findTrack,
  INIT_NAME,
  PLAYLIST_NAME,
  SEGMENT_EXTENSIONS,
  SOUND,
  segmentDurationS,
  VIDEO,
} from './tracks';

const HLS_TYPE = 'application/vnd.apple.mpegurl';
const NOT_FOUND: Reply = { status: 404, headers: { 'Cache-Control': 'no-store' } };
const TRACK_RESOURCE = /^(?<folder>[^/]+)\/(?<name>[^/]+)$/;
const SEGMENT_NAME = /^(?<number>0|[1-9]\d*)\.(?<extension>\w+)$/;

/** Shaka Player learns nothing about the network from an answer under 16 kB, and would stay at the lowest quality. */
const VIDEO_FORMAT: LoopFormat = { timescale: VIDEO.timescale, leastSegmentBytes: 48_000 };
const SOUND_FORMAT: LoopFormat = { timescale: SOUND.sampleRate, leastSegmentBytes: 0 };

/** Serves every channel, programme and film as HLS and DASH, by repeating a few short clips. */
export class StreamService {
  private readonly clock: Clock;
  private readonly loops = new Map<string, LoopedTrack>();

  constructor(options: { clock: Clock }) {
    this.clock = options.clock;
  }

  /** Takes the path after "/streams/", without its query. It only chooses among known tracks, and never names a file. */
  answer(path: string): Reply {
    const request = parseStreamPath(path);
    if (!request) return NOT_FOUND;
    const { subject, resource } = request;
    if (resource === MANIFEST_NAMES.hls) return found(HLS_TYPE, masterPlaylist(subject));
    if (resource === MANIFEST_NAMES.dash)
      return found('application/dash+xml', dashManifest(subject, this.clock.nowMs()));

    const { folder = '', name = '' } = TRACK_RESOURCE.exec(resource)?.groups ?? {};
    const track = findTrack(subject, folder);
    if (!track) return NOT_FOUND;
    if (name === PLAYLIST_NAME) return found(HLS_TYPE, mediaPlaylist(subject, track, this.clock.nowMs()));
    if (name === INIT_NAME) return this.answerMedia(subject, track, (loop) => loop.init);
    return this.answerSegment(subject, track, name);
  }

  private answerSegment(subject: StreamSubject, track: Track, name: string): Reply {
    const parts = SEGMENT_NAME.exec(name)?.groups;
    if (parts?.extension !== SEGMENT_EXTENSIONS[track.kind]) return NOT_FOUND;
    const number = Number(parts.number);
    if (!isSegmentServed(subject, segmentDurationS(track), this.clock.nowMs(), number)) return NOT_FOUND;

    if (track.kind === 'subtitles') return found('text/vtt; charset=utf-8', subtitleSegment(track.language, number));
    if (track.kind === 'thumbnails') {
      // A seek bar shows the tiles of one sheet one after the other, and would flicker if each were a request.
      return found(
        'image/jpeg',
        loopedSheet(readFileSync(clipFiles.thumbnails(clipOf(subject), track.sheet)), number),
        'max-age=600',
      );
    }
    return this.answerMedia(subject, track, (loop) => loop.segment(number));
  }

  private answerMedia(subject: StreamSubject, track: Track, partOf: (loop: LoopedTrack) => Buffer): Reply {
    switch (track.kind) {
      case 'video':
        return found(
          'video/mp4',
          partOf(this.getLoop(clipFiles.video(clipOf(subject), track.rendition), VIDEO_FORMAT)),
        );
      case 'sound':
        return found('audio/mp4', partOf(this.getLoop(clipFiles.sound(track.language), SOUND_FORMAT)));
      default:
        return NOT_FOUND;
    }
  }

  private getLoop(file: string, format: LoopFormat): LoopedTrack {
    const loop = this.loops.get(file) ?? new LoopedTrack(readFileSync(file), format);
    this.loops.set(file, loop);
    return loop;
  }
}

/** Not stored by default: a browser's cache would hide trouble that a test asks for, and flatter a measured start. */
function found(contentType: string, body: string | Uint8Array, cacheControl = 'no-store'): Reply {
  return { status: 200, headers: { 'Content-Type': contentType, 'Cache-Control': cacheControl }, body };
}
