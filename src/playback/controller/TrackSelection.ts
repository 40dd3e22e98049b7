import { Log } from '../../core/log';
import type { NativePlaybackPayloads, Track, TrackList } from '../../platform/nativePlayer';
import { NO_TRACKS } from '../../platform/nativePlayer';
import { platformServices } from '../../platform/platformServices';
import { PlayerEvent } from '../playerEvents';
import {
  areTrackListsEqual,
  findMatchingSubtitleTrack,
  getDefaultAudioTrack,
  getDefaultSubtitlesTrack,
} from '../tracks/tracks';
import { unwrapFailure } from './nativeFailures';
import type { PlaybackCore } from './PlaybackCore';

const TAG = 'TrackSelection';

/** The tracks of one playback. It applies the profile's languages, and keeps the viewer's subtitles when lists change. */
export class TrackSelection {
  audioLanguages = NO_TRACKS;
  subtitleLanguages = NO_TRACKS;
  private waitingForAudioTracks = true;
  private chosenSubtitleTrack: Track | undefined;

  constructor(private readonly playback: Pick<PlaybackCore, 'playerType' | 'notify'>) {}

  setAudioTrack(track: Track): Promise<void> {
    return platformServices.player.setAudioTrack(this.playback.playerType, track).catch(unwrapFailure);
  }

  /** The viewer's choice. */
  setSubtitleTrack(track: Track): Promise<void> {
    this.chosenSubtitleTrack = track;
    return this.showSubtitleTrack(track);
  }

  onAudioLanguagesChanged(report: NativePlaybackPayloads['audioLanguagesChanged']): void {
    this.audioLanguages = report.audioLanguageList;
    this.playback.notify(PlayerEvent.AudioLanguagesChanged, report);
    // Only for the first list of a playback: a later one must not undo what the viewer has chosen.
    if (!this.waitingForAudioTracks || this.audioLanguages.tracks.length === 0) return;
    this.waitingForAudioTracks = false;
    const track = getDefaultAudioTrack(this.audioLanguages);
    if (!track || isCurrent(track, this.audioLanguages)) return;
    this.setAudioTrack(track).catch((error: unknown) => Log.error(TAG, 'Unable to set current audio track', error));
  }

  onSubtitlesChanged(report: NativePlaybackPayloads['subtitlesChanged']): void {
    const formerTracks = this.subtitleLanguages.tracks;
    this.subtitleLanguages = report.subtitleLanguageList;
    this.playback.notify(PlayerEvent.SubtitlesChanged, report);
    if (areTrackListsEqual(formerTracks, this.subtitleLanguages.tracks)) return;
    const track = this.getSubtitleTrackSelectedByUser();
    if (!track || isCurrent(track, this.subtitleLanguages)) return;
    Log.debug(TAG, 'selectSubtitleTrack: Setting subtitle track to:', track);
    this.showSubtitleTrack(track).catch((error: unknown) =>
      Log.error(TAG, 'selectSubtitleTrack: Unable to set subtitle track:', error),
    );
  }

  private getSubtitleTrackSelectedByUser(): Track | undefined {
    const { tracks } = this.subtitleLanguages;
    const chosen = this.chosenSubtitleTrack && findMatchingSubtitleTrack(tracks, this.chosenSubtitleTrack);
    return chosen ?? getDefaultSubtitlesTrack(tracks);
  }

  private showSubtitleTrack(track: Track): Promise<void> {
    return platformServices.player.setSubtitleTrack(this.playback.playerType, track).catch(unwrapFailure);
  }
}

/** Choosing the track that plays would empty the player's buffer for nothing. */
function isCurrent(track: Track, list: TrackList): boolean {
  return list.tracks[list.currentTrack] === track;
}
