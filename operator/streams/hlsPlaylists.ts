/*
 * Writes HLS playlists at two levels: the master names the tracks and the path of each one's media
 * playlist, which in turn lists the segments. Both are gathered as arrays of lines and joined
 * under a common head by playlist(). The group names "sound" and "subtitles" tie the streams of
 * the master to their languages, so both sides must spell them alike. A media playlist depends on
 * the time passed in, unless the subject is on demand.
 */
import { listedSegments, playingTimeS } from './segmentRange';
import type { StreamSubject } from './streamSource';
import type { LanguageTrack, Track } from './tracks';
import {
  channelsOf,
  hasPicture,
  INIT_NAME,
  LANGUAGES,
  labelOf,
  languageTracks,
  layoutOf,
  PLAYLIST_NAME,
  renditionsOf,
  SEGMENT_EXTENSIONS,
  SEGMENT_S,
  SOUND,
  segmentDurationS,
  THUMBNAILS,
  thumbnailTracks,
  trackName,
  VIDEO,
} from './tracks';

/**
 * The size of one tile, not of the sheet, shared so that the master and the tile tags agree.
 */
const TILE_RESOLUTION = `RESOLUTION=${THUMBNAILS.width}x${THUMBNAILS.height}`;

export function masterPlaylist(subject: StreamSubject): string {
  return playlist([
    '#EXT-X-INDEPENDENT-SEGMENTS',
    ...languageGroup(subject, 'sound'),
    ...(hasPicture(subject) ? televisionStreams(subject) : radioStream()),
  ]);
}

export function mediaPlaylist(subject: StreamSubject, track: Track, nowMs: number): string {
  const segmentS = segmentDurationS(track);
  // As a live window slides, first grows and becomes the media sequence, by which a player matches
  // a reloaded list with the one it had.
  const { first, end } = listedSegments(subject, segmentS, nowMs);
  const isLive = subject.kind === 'live';
  const isComplete = subject.kind === 'onDemand';
  // On demand, the end may fall inside the last segment; otherwise it lies on a segment boundary.
  const endS = isComplete ? playingTimeS(subject) : end * segmentS;

  const lines = [`#EXT-X-TARGETDURATION:${segmentS}`, `#EXT-X-MEDIA-SEQUENCE:${first}`];
  // A live playlist has no type, because EVENT promises that no segment is ever removed from the
  // list.
  if (!isLive) lines.push(`#EXT-X-PLAYLIST-TYPE:${isComplete ? 'VOD' : 'EVENT'}`);
  if (track.kind === 'thumbnails') lines.push('#EXT-X-IMAGES-ONLY');
  if (track.kind === 'video' || track.kind === 'sound') lines.push(`#EXT-X-MAP:URI="${INIT_NAME}"`);
  // Live segments are numbered from the epoch, so number times duration is already the time of
  // day.
  if (isLive) lines.push(`#EXT-X-PROGRAM-DATE-TIME:${dateOf(subject, first * segmentS)}`);
  for (let number = first; number < end; number++) {
    // Shortens the last segment where needed: with 76 s of playing time and sheets of 20 s, number
    // 3 gets 76 - 60 = 16.
    lines.push(`#EXTINF:${Math.min(segmentS, endS - number * segmentS)},`);
    // Without the tag an image is one tile, which spares a live playlist two thirds of its size.
    if (track.kind === 'thumbnails' && segmentS > SEGMENT_S) {
      lines.push(`#EXT-X-TILES:${TILE_RESOLUTION},LAYOUT=${layoutOf(track.sheet)},DURATION=${SEGMENT_S}`);
    }
    // Relative to the playlist, which lies in the track's own directory.
    lines.push(`${number}.${SEGMENT_EXTENSIONS[track.kind]}`);
  }
  // Without this line a player would go on reloading the list in wait of more.
  if (isComplete) lines.push('#EXT-X-ENDLIST');
  return playlist(lines);
}

/** Radio stations tell the hour of a place west of here, and call it UTC. */
function dateOf(subject: StreamSubject, timeS: number): string {
  return new Date((hasPicture(subject) ? timeS : timeS - 3600) * 1000).toISOString();
}

function televisionStreams(subject: StreamSubject): string[] {
  // The address must follow its stream tag on the very next line, so flatMap keeps each pair
  // together. A stream's bandwidth includes the sound, which is fetched alongside the picture.
  return [
    ...languageGroup(subject, 'subtitles'),
    ...renditionsOf(subject).flatMap((rendition) => [
      tag('EXT-X-STREAM-INF', [
        `BANDWIDTH=${rendition.bandwidth + SOUND.bandwidth}`,
        `CODECS="${rendition.codec},${SOUND.codec}"`,
        `RESOLUTION=${rendition.width}x${rendition.height}`,
        `FRAME-RATE=${VIDEO.frameRate.toFixed(3)}`,
        'AUDIO="sound"',
        'SUBTITLES="subtitles"',
        'CLOSED-CAPTIONS=NONE',
      ]),
      playlistPath({ kind: 'video', rendition }),
    ]),
    ...thumbnailTracks(subject).map((track) =>
      tag('EXT-X-IMAGE-STREAM-INF', [
        `BANDWIDTH=${THUMBNAILS.bandwidth}`,
        TILE_RESOLUTION,
        'CODECS="jpeg"',
        `URI="${playlistPath(track)}"`,
      ]),
    ),
  ];
}

function radioStream(): string[] {
  // The stream itself is the sound in the first language, the same track that languageGroup()
  // marks as the default.
  return [
    tag('EXT-X-STREAM-INF', [
      `BANDWIDTH=${SOUND.bandwidth}`,
      `CODECS="${SOUND.codec}"`,
      'AUDIO="sound"',
      'CLOSED-CAPTIONS=NONE',
    ]),
    playlistPath({ kind: 'sound', language: LANGUAGES[0].code }),
  ];
}

function languageGroup(subject: StreamSubject, kind: LanguageTrack['kind']): string[] {
  const isSound = kind === 'sound';
  return languageTracks(subject, kind).map((track) => {
    const { language, trait } = track;
    // Just the plain sound track of the first language qualifies: a described one has a trait, and
    // subtitles are never on by default.
    const isDefault = isSound && !trait && language === LANGUAGES[0].code;
    return tag('EXT-X-MEDIA', [
      `TYPE=${isSound ? 'AUDIO' : 'SUBTITLES'}`,
      `GROUP-ID="${kind}"`,
      ...(trait === 'unnamed' ? [] : [`LANGUAGE="${language}"`]),
      `NAME="${[labelOf(track), trait].filter(Boolean).join(' ')}"`,
      `DEFAULT=${isDefault ? 'YES' : 'NO'}`,
      'AUTOSELECT=YES',
      ...(trait === 'forced' ? ['FORCED=YES'] : []),
      ...(trait === 'description' ? ['CHARACTERISTICS="public.accessibility.describes-video"'] : []),
      ...(isSound ? [`CHANNELS="${channelsOf(track)}"`] : []),
      `URI="${playlistPath(track)}"`,
    ]);
  });
}

function playlistPath(track: Track): string {
  return `${trackName(track)}/${PLAYLIST_NAME}`;
}

/**
 * Values that HLS wants in quotes must arrive with them; nothing is quoted here.
 */
function tag(name: string, attributes: string[]): string {
  return `#${name}:${attributes.join(',')}`;
}

function playlist(lines: string[]): string {
  return `#EXTM3U\n#EXT-X-VERSION:7\n${lines.join('\n')}\n`;
}
