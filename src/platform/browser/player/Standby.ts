import type shaka from 'shaka-player';
import { SECOND_MS } from '../../../core/time';
import { startTimer } from '../../../core/timers';
import type { LikelyStream } from '../../nativePlayer';
import type { ShakaLoader } from './ShakaLoader';

/** It costs as much as a second stream in the smallest quality, and who has stayed this long has stopped zapping. */
const LIFETIME_MS = 15 * SECOND_MS;
/** What goes wrong meanwhile is taken for its fault. */
const SETTLING_MS = 3 * SECOND_MS;
const PICTURE_LIMIT_MS = 6 * SECOND_MS;
const USUAL_SEGMENT_S = 2;

/** The likeliest next stream, loaded on a second decoder: unseen, silent, and paused at the live edge. */
export class Standby {
  private readonly cancelLifetime: () => void;
  private cancelPictureLimit: () => void;
  private cancelMove: (() => void) | undefined;
  private readonly beginMs = performance.now();
  private isOver = false;

  constructor(
    private readonly video: HTMLVideoElement,
    private readonly loader: ShakaLoader,
    stream: LikelyStream,
    /** It has lived long enough, or the device can't do it. */
    private readonly onEnd: (hasFailed: boolean) => void,
  ) {
    this.cancelLifetime = startTimer(LIFETIME_MS, () => this.finish(false));
    this.cancelPictureLimit = startTimer(PICTURE_LIMIT_MS, () => this.finish(true));
    video.addEventListener('loadeddata', this.onPicture);
    const listenForErrors = (player: shaka.Player) => {
      if (this.isOver) return;
      const onError = () => this.finish(false);
      player.addEventListener('error', onError);
      this.stopListening = () => player.removeEventListener('error', onError);
    };
    loader.prepare(stream, listenForErrors).then(
      (player) => player && this.followEdge(player),
      () => this.finish(false),
    );
  }

  get isSettling(): boolean {
    return performance.now() - this.beginMs < SETTLING_MS;
  }

  /** Lets go of the stream, for a start that takes it or for another that is likelier. */
  release(): void {
    this.isOver = true;
    this.stopListening();
    this.cancelLifetime();
    this.cancelPictureLimit();
    this.cancelMove?.();
    this.video.removeEventListener('loadeddata', this.onPicture);
  }

  private stopListening = (): void => {};

  private readonly onPicture = (): void => this.cancelPictureLimit();

  private finish(hasFailed: boolean): void {
    if (this.isOver) return;
    this.release();
    this.loader.unload();
    this.onEnd(hasFailed);
  }

  /** From segment to segment, because the picture at the beginning of one is decoded soonest. */
  private followEdge(player: shaka.Player): void {
    if (this.isOver) return;
    const manifest = player.getManifest();
    const segmentS = manifest?.presentationTimeline.getMaxSegmentDuration() || USUAL_SEGMENT_S;
    this.cancelMove = startTimer(segmentS * SECOND_MS, () => {
      const { video } = this;
      const active = player.getVariantTracks().find((track) => track.active);
      const segments = manifest?.variants.find(({ id }) => id === active?.id)?.video?.segmentIndex;
      const position = segments?.find(player.seekRange().end) ?? null;
      const startS = position === null ? undefined : segments?.get(position)?.getStartTime();
      if (startS !== undefined && startS > video.currentTime) video.currentTime = startS;
      this.followEdge(player);
    });
  }
}
