import type { Unsubscribe } from '../../../core/EventEmitter';
import { startTimer } from '../../../core/timers';
import type { Tuner, TunerState } from './Tuner';

/** Time for the picture to reach the screen. */
const AFTER_PICTURE_MS = 60;
/** For a picture that is slow to come, or a key that is held. */
const LONGEST_WAIT_MS = 1000;
/** With the first picture a screen opens, which takes longer and leaves nothing to be drawn anew. */
const LONGEST_FIRST_WAIT_MS = 2000;

/**
 * The state of a tuner as React draws it. To draw another channel takes a television as long as to start its stream, so
 * the picture comes first. Whoever paints through references listens to the tuner itself.
 */
export class DrawnTunerState {
  private state: TunerState;
  private hasHadPicture = false;

  constructor(private readonly tuner: Tuner) {
    this.state = tuner.getState();
  }

  readonly get = (): TunerState => this.state;

  readonly subscribe = (notify: () => void): Unsubscribe => {
    let cancelUpdate: (() => void) | undefined;
    let updateAtMs = Infinity;
    const update = () => {
      cancelUpdate?.();
      cancelUpdate = undefined;
      updateAtMs = Infinity;
      this.state = this.tuner.getState();
      notify();
    };
    const updateWithin = (waitMs: number) => {
      const atMs = performance.now() + waitMs;
      if (atMs >= updateAtMs) return;
      cancelUpdate?.();
      cancelUpdate = startTimer(waitMs, update);
      updateAtMs = atMs;
    };

    const stopListening = this.tuner.on('change', () => {
      const { channel, event, status } = this.tuner.getState();
      const drawn = this.state;
      this.hasHadPicture ||= status.isReady === true;
      const isNewChoice = channel?.id !== drawn.channel?.id || event?.id !== drawn.event?.id;
      const hasNewPicture = status.isReady && (isNewChoice || !drawn.status.isReady);
      if (status.error || status.block?.blocked || !drawn.channel) update();
      else if (hasNewPicture) updateWithin(AFTER_PICTURE_MS);
      else if (!status.isReady) updateWithin(this.hasHadPicture ? LONGEST_WAIT_MS : LONGEST_FIRST_WAIT_MS);
      else update();
    });
    // It may have gone on between the first render and this subscription.
    if (this.state !== this.tuner.getState()) update();
    return () => {
      stopListening();
      cancelUpdate?.();
    };
  };
}
