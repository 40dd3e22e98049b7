import type { Unsubscribe } from '../../../core/EventEmitter';
import { EventEmitter } from '../../../core/EventEmitter';
import type { CtaRange } from '../../../model/media/Cta';
import { isTheSameCtaRange } from '../../../model/media/Cta';
import { isSeries, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { NONE } from '../../../model/media/none';
import type { Player } from '../../../playback/Player';
import { PlayerEvent } from '../../../playback/playerEvents';

export interface CtaState {
  /** Its tile is shown. */
  readonly range?: CtaRange;
  /** What goes on after the promoted title. */
  readonly interruptedMedia?: MediaObject;
  readonly isPromotedPlaying: boolean;
}

const IDLE: CtaState = { isPromotedPlaying: false };

/** Finds what is promoted at each moment of a title, and remembers the title while the viewer watches that instead. */
export class CtaPromotion extends EventEmitter<{ change: [] }> {
  private state = IDLE;
  private media: MediaObject | undefined;
  private ranges: readonly CtaRange[] = NONE;
  private promoted: MediaObject | undefined;
  /** It stays away until the viewer has gone back in the title. */
  private dismissed: CtaRange | undefined;
  private lastPosition = 0;
  private isRewindingBackwards = false;
  private isSuppressed = false;
  private readonly cleanups: Unsubscribe[] = [];

  constructor(private readonly player: Player) {
    super();
  }

  getState(): CtaState {
    return this.state;
  }

  start(): void {
    const { player } = this;
    this.cleanups.push(
      player.on(PlayerEvent.PositionChanged, ({ ad }) => this.followPosition(ad !== undefined)),
      player.on(PlayerEvent.Ready, () => this.begin()),
      player.on(PlayerEvent.EndOfContent, () => this.end()),
      player.on(PlayerEvent.Rewinding, ({ delta }) => {
        this.isRewindingBackwards = delta < 0;
      }),
      player.on(PlayerEvent.RewindStopped, () => {
        if (this.isRewindingBackwards) this.dismissed = undefined;
        this.isRewindingBackwards = false;
      }),
    );
  }

  dispose(): void {
    for (const cleanup of this.cleanups.splice(0)) cleanup();
  }

  /** The screen is about to play this. */
  follow(media: MediaObject): void {
    const { interruptedMedia } = this.state;
    if (interruptedMedia && !media.equals(interruptedMedia)) {
      // The promoted title may have been refused, and then it is the viewer who has gone on to something else.
      const isPromotedPlaying = this.isPromoted(media);
      this.update({ isPromotedPlaying, interruptedMedia: isPromotedPlaying ? interruptedMedia : undefined });
    }
    this.media = media;
    this.ranges = isTitle(media) ? media.ctaRanges : NONE;
    this.choose(this.getPosition());
  }

  /** While the next episode is offered there is room for nothing else, and the tile doesn't come back after it. */
  suppress(isSuppressed: boolean): void {
    this.isSuppressed = isSuppressed;
    if (isSuppressed) this.dismiss();
  }

  dismiss(): void {
    this.dismissed = this.state.range ?? this.dismissed;
    this.show(undefined);
  }

  /** The viewer wants the promoted title. Whether it may be played is found out later. */
  interruptFor(promoted: MediaObject): void {
    this.promoted = promoted;
    this.update({ interruptedMedia: this.player.getCurrentMedia() });
    this.dismiss();
  }

  /** Answers what is to be played again, once. */
  takeInterruptedMedia(): MediaObject | undefined {
    const { interruptedMedia } = this.state;
    this.update({ interruptedMedia: undefined, isPromotedPlaying: false });
    return interruptedMedia;
  }

  private begin(): void {
    this.isRewindingBackwards = false;
    this.lastPosition = this.getPosition();
    this.choose(this.lastPosition);
  }

  private end(): void {
    if (this.state.isPromotedPlaying) return;
    this.dismissed = undefined;
    this.update({ interruptedMedia: undefined });
  }

  private isPromoted(media: MediaObject): boolean {
    const { promoted } = this;
    // Of a series, one of its episodes plays.
    return promoted !== undefined && (isSeries(promoted) || media.equals(promoted));
  }

  private followPosition(isAd: boolean): void {
    if (this.ranges.length === 0) return;
    if (isAd) {
      this.show(undefined);
      return;
    }
    const position = this.getPosition();
    if (position < this.lastPosition) this.dismissed = undefined;
    this.lastPosition = position;
    this.choose(position);
  }

  private getPosition(): number {
    return this.player.getParameters().position ?? 0;
  }

  private choose(position: number): void {
    this.show(this.findRange(position));
  }

  private findRange(position: number): CtaRange | undefined {
    const { range: current, isPromotedPlaying } = this.state;
    if (isPromotedPlaying || this.isSuppressed || !this.media?.equals(this.player.getCurrentMedia())) return undefined;
    const next = this.ranges.find(
      ({ displayStartTime, displayEndTime }) => displayStartTime <= position && position < displayEndTime,
    );
    if (isTheSameCtaRange(next, this.dismissed)) return undefined;
    // Where two overlap, the tile that is there stays.
    return current && next && next.displayStartTime > current.displayStartTime ? current : next;
  }

  private show(range: CtaRange | undefined): void {
    if (range !== this.state.range) this.update({ range });
  }

  private update(change: Partial<CtaState>): void {
    this.state = { ...this.state, ...change };
    this.notify('change');
  }
}
