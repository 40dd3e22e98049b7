import { EventEmitter } from '../../core/EventEmitter';
import { steadyNowMs } from '../../core/steadyClock';
import { Timer } from '../../core/Timer';
import { SECOND_MS } from '../../core/time';
import { modelContext } from '../ModelContext';
import { isChannel, isEvent, isRecording, isTitle } from '../media/guards';
import type { MediaObject } from '../media/MediaObject';
import { isPCDisabled } from './PCPolicy';

interface Unlock {
  readonly media: MediaObject;
  readonly endMs: number;
}

/** A programme and its recording show the same, so the PIN for one opens the other. */
const programmeOf = (media: MediaObject): MediaObject => (isRecording(media) && media.event) || media;

/** A film has trailers, and a programme may stand in a list as the title that it airs. */
function withSameContent(media: MediaObject): readonly MediaObject[] {
  if (isTitle(media)) return [media, ...media.trailers];
  const programme = programmeOf(media);
  return isEvent(programme) && programme.title.id ? [programme, programme.title] : [programme];
}

/**
 * What a PIN has opened, each until its lock closes again. Kept in memory alone: neither a restart nor the next viewer
 * finds anything open.
 */
class UnlockedMedia extends EventEmitter<{ changed: [] }> {
  private unlocks: readonly Unlock[] = [];
  private readonly timer = new Timer();

  has(media: MediaObject, nowMs = steadyNowMs()): boolean {
    const programme = programmeOf(media);
    return this.unlocks.some((unlock) => unlock.endMs > nowMs && unlock.media.equals(programme));
  }

  /** Whether it takes a PIN. A channel does, whatever is on: under parental control its next programme may be any. */
  isBlocked(media: MediaObject, nowMs = steadyNowMs()): boolean {
    if (this.has(media, nowMs)) return false;
    return media.isRestricted() || (isChannel(media) && !isPCDisabled());
  }

  unlock(media: MediaObject, nowMs = steadyNowMs()): void {
    const endMs = nowMs + modelContext.configuration.rearmDelay * SECOND_MS;
    this.unlocks = [...this.unlocks, ...withSameContent(media).map((item) => ({ media: item, endMs }))];
    this.closeEnded(nowMs);
    this.notify('changed');
  }

  reset(): void {
    if (this.unlocks.length === 0) return;
    this.timer.stop();
    this.unlocks = [];
    this.notify('changed');
  }

  private closeEnded(nowMs: number): void {
    this.unlocks = this.unlocks.filter(({ endMs }) => endMs > nowMs);
    const nextEndMs = Math.min(...this.unlocks.map(({ endMs }) => endMs));
    if (this.unlocks.length > 0) this.timer.startAt(() => this.onTimer(), nextEndMs);
  }

  private onTimer(): void {
    this.closeEnded(steadyNowMs());
    this.notify('changed');
  }
}

export const unlockedMedia = new UnlockedMedia();
