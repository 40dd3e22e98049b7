/*
 * Turns a stream path into a manifest, a playlist, an init segment or a media segment. `answer`
 * parses the path and tries the fixed names first; what remains is taken for a segment, which has
 * to suit its track and the current time before any file is read. Video and sound come from looped
 * clips that are loaded on first use and kept in `loops` for as long as the service lives. For
 * protected subjects the bytes are encrypted last, with a key derived from the subject's id.
 */
import { readFileSync } from 'node:fs';
import type { Clock } from '../clock';
import type { Reply } from '../reply';
import { findAdFragment } from './adBreaks';
import { clipFiles } from './clipFiles';
import { dashManifest } from './dashManifest';
import { encryptInit, encryptSegment } from './encryption';
import { masterPlaylist, mediaPlaylist } from './hlsPlaylists';
import type { Keyring } from './Keyring';
import type { LoopFormat } from './LoopedTrack';
import { LoopedTrack } from './LoopedTrack';
import { loopedSheet } from './loopedSheet';
import { isSegmentServed } from './segmentRange';
import type { StreamSubject } from './streamSource';
import { hasAds, MANIFEST_NAMES, parseStreamPath } from './streamSource';
import { subtitleSegment } from './subtitles';
import type { ClipName, Track } from './tracks';
import {
  ADS_CLIP,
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
/**
 * Not stored, because a live segment that is missing now may be complete a moment later.
 */
const NOT_FOUND: Reply = { status: 404, headers: { 'Cache-Control': 'no-store' } };
/**
 * Exactly one slash is allowed, so a path with further folders, `..` among them, yields no track.
 */
const TRACK_RESOURCE = /^(?<folder>[^/]+)\/(?<name>[^/]+)$/;
/**
 * Refuses signs and leading zeros: `7.m4s` matches, `07.m4s` and `-1.m4s` do not, so a segment has
 * a single name.
 */
const SEGMENT_NAME = /^(?<number>0|[1-9]\d*)\.(?<extension>\w+)$/;

/** Shaka Player learns nothing about the network from an answer under 16 kB, and would stay at the lowest quality. */
const VIDEO_FORMAT: LoopFormat = { timescale: VIDEO.timescale, leastSegmentBytes: 48_000 };
const SOUND_FORMAT: LoopFormat = { timescale: SOUND.sampleRate, leastSegmentBytes: 0 };

/** Serves every channel, programme and film as HLS and DASH, by repeating a few short clips. */
export class StreamService {
  private readonly clock: Clock;
  private readonly keyring: Keyring;
  private readonly loops = new Map<string, LoopedTrack>();

  constructor(options: { clock: Clock; keyring: Keyring }) {
    this.keyring = options.keyring;
    this.clock = options.clock;
  }

  /** Takes the path after "/streams/", without its query. It only chooses among known tracks, and never names a file. */
  answer(path: string): Reply {
    const request = parseStreamPath(path);
    if (!request) return NOT_FOUND;
    const { subject, resource } = request;
    // Covers the master and the media playlists at once, so it has to come before both. Protected
    // streams are still described by their DASH manifest.
    if (subject.isProtected && resource.endsWith('.m3u8')) return NOT_FOUND;
    if (resource === MANIFEST_NAMES.hls) return found(HLS_TYPE, masterPlaylist(subject));
    if (resource === MANIFEST_NAMES.dash)
      return found('application/dash+xml', dashManifest(subject, this.clock.nowMs()));

    const { folder = '', name = '' } = TRACK_RESOURCE.exec(resource)?.groups ?? {};
    const track = findTrack(subject, folder);
    if (!track) return NOT_FOUND;
    if (name === PLAYLIST_NAME) return found(HLS_TYPE, mediaPlaylist(subject, track, this.clock.nowMs()));
    if (name === INIT_NAME) return this.answerInit(subject, track);
    return this.answerSegment(subject, track, name);
  }

  private answerSegment(subject: StreamSubject, track: Track, name: string): Reply {
    const parts = SEGMENT_NAME.exec(name)?.groups;
    // Also catches a name that did not match at all: `parts` is then undefined, which equals no
    // extension.
    if (parts?.extension !== SEGMENT_EXTENSIONS[track.kind]) return NOT_FOUND;
    const number = Number(parts.number);
    // Bounds the number before it is used for timestamps or pictures.
    if (!isSegmentServed(subject, segmentDurationS(track), this.clock.nowMs(), number)) return NOT_FOUND;

    if (track.kind === 'subtitles') return found('text/vtt; charset=utf-8', subtitleSegment(track, number));
    if (track.kind === 'thumbnails') {
      // A seek bar shows the tiles of one sheet one after the other, and would flicker if each were a request.
      return found(
        'image/jpeg',
        loopedSheet(readFileSync(clipFiles.thumbnails(clipOf(subject), track.sheet)), number),
        'max-age=600',
      );
    }

    const isVideo = track.kind === 'video';
    // Only the picture changes during a break; the sound loop runs on. Segment 17 starts at 34 s,
    // 6 s into the break at 28 s, which is 2 s into spot 3: fragment (3 * 4 + 2) / 2 = 7.
    const adFragment = isVideo && hasAds(subject) ? findAdFragment(number) : undefined;
    // Compared with `undefined` because fragment 0 is a valid answer, for segment 0. Passing
    // `undefined` on lets `segment` choose the fragment by its number.
    const segment = this.getLoop(adFragment === undefined ? clipOf(subject) : ADS_CLIP, track).segment(
      number,
      adFragment,
    );
    // The licence service asks its keyring for a key by asset id too, so both have to share one
    // secret for playback to work.
    const key = subject.isProtected && this.keyring.getKey(subject.id);
    return found(mediaTypeOf(track), key ? encryptSegment(segment, key, isVideo ? 'video' : 'sound') : segment);
  }

  private answerInit(subject: StreamSubject, track: Track): Reply {
    if (track.kind === 'subtitles' || track.kind === 'thumbnails') return NOT_FOUND;
    // Taken from the film's clip even where advertisements are spliced in, so their clip has to
    // share its decoder settings. `init` is a view of the cached file: changing it in place would
    // alter later answers.
    const { init } = this.getLoop(clipOf(subject), track);
    return found(
      mediaTypeOf(track),
      subject.isProtected ? encryptInit(init, this.keyring.getKey(subject.id).id) : init,
    );
  }

  /**
   * Subtitles have to be turned away before this call, as both callers do, since whatever is not
   * video is treated as sound. Sound depends on the language alone, so all clips share one loop
   * for each language.
   */
  private getLoop(clip: ClipName, track: Exclude<Track, { kind: 'thumbnails' }>): LoopedTrack {
    const [file, format] =
      track.kind === 'video'
        ? [clipFiles.video(clip, track.rendition), VIDEO_FORMAT]
        : [clipFiles.sound(track.language), SOUND_FORMAT];
    // The file is read synchronously, once for each path; later changes on disk go unnoticed by
    // this instance.
    const loop = this.loops.get(file) ?? new LoopedTrack(readFileSync(file), format);
    this.loops.set(file, loop);
    return loop;
  }
}

function mediaTypeOf({ kind }: Track): string {
  return kind === 'video' ? 'video/mp4' : 'audio/mp4';
}

/** Not stored by default: a browser's cache would hide trouble that a test asks for, and flatter a measured start. */
function found(contentType: string, body: string | Uint8Array, cacheControl = 'no-store'): Reply {
  return { status: 200, headers: { 'Content-Type': contentType, 'Cache-Control': cacheControl }, body };
}
