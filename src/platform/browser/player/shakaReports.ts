import type shaka from 'shaka-player';
import { SECOND_MS } from '../../../core/time';
import type { PositionReport, Track, TrackList } from '../../nativePlayer';

/** No live stream is older than the year 2001, and nothing else lasts thirty years. */
export function isDate(position: number): boolean {
  return position > 1e9;
}

export function readPositions(player: shaka.Player, video: HTMLVideoElement): PositionReport {
  const { start, end } = player.seekRange();
  const position = video.currentTime;
  let offset = 0;
  if (player.isLive()) {
    const dateS = (player.getPlayheadTimeAsDate()?.getTime() ?? 0) / SECOND_MS;
    // A playlist without dates is placed at the epoch itself.
    offset = isDate(dateS) ? dateS - position : Date.now() / SECOND_MS - end;
  }
  return { beginPosition: start + offset, endPosition: end + offset, position: position + offset };
}

export function readAudioTracks(player: shaka.Player): TrackList {
  return toTrackList(player.getAudioTracks(), ({ language, codecs, roles }, index) => ({
    id: String(index),
    language,
    codec: codecs ?? '',
    type: roles[0] ?? '',
  }));
}

export function readSubtitleTracks(player: shaka.Player): TrackList {
  return toTrackList(player.getTextTracks(), ({ id, language, codecs, kind }) => ({
    id: String(id),
    language,
    codec: codecs ?? '',
    type: kind === 'caption' ? 'cc' : 'subtitle',
  }));
}

function toTrackList<Source extends { active: boolean }>(
  sources: Source[],
  toTrack: (source: Source, index: number) => Track,
): TrackList {
  return { tracks: sources.map(toTrack), currentTrack: sources.findIndex(({ active }) => active) };
}
