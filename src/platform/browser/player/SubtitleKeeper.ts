import type shaka from 'shaka-player';
import { SECOND_MS } from '../../../core/time';
import { debounce } from '../../../core/timers';
import type { Track } from '../../nativePlayer';
import { selectSubtitleTrack } from './shakaTracks';

/** Longer than the library waits between its own attempts. */
const RESUME_AFTER_MS = 2 * SECOND_MS;

type DownloadFailure = Event & { readonly aborted?: boolean; readonly context?: shaka.extern.RequestContext };

/** Subtitles that can't be fetched don't stop the picture, but the library gives them up for good. This asks again. */
export class SubtitleKeeper {
  private chosen: Track | undefined;
  private readonly resumeSoon = debounce(() => this.resume(), RESUME_AFTER_MS);

  constructor(private readonly player: shaka.Player) {
    player.addEventListener('downloadfailed', this.onFailure);
  }

  select(track: Track): void {
    selectSubtitleTrack(this.player, track);
    this.chosen = track;
  }

  dispose(): void {
    this.resumeSoon.abort();
    this.player.removeEventListener('downloadfailed', this.onFailure);
  }

  private readonly onFailure = ({ aborted, context }: DownloadFailure): void => {
    if (!aborted && context?.stream?.type === 'text') this.resumeSoon();
  };

  private resume(): void {
    const source = this.player.getTextTracks().find(({ id }) => String(id) === this.chosen?.id);
    if (!source) return;
    // Choosing the track that counts as chosen does nothing.
    this.player.selectTextTrack(null);
    this.player.selectTextTrack(source);
  }
}
