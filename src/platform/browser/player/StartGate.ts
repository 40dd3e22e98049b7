import { createDelegatedPromise } from '../../../core/cancellation';
import { startTimer } from '../../../core/timers';

/** Time for the picture to reach the screen. */
const AFTER_PICTURE_MS = 50;
/** A device may want more before it shows anything. */
const LONGEST_WAIT_MS = 400;

/**
 * Holds back the requests that a start can do without. Fetching and using their answers takes a television's processor
 * from the first picture.
 */
export class StartGate {
  /** Absent while the gate is open. */
  opening: Promise<void> | undefined;
  private release: (() => void) | undefined;

  constructor(private readonly video: EventTarget) {}

  closeUntilPicture(): void {
    this.open();
    const { promise, delegate } = createDelegatedPromise<void>();
    let cancelTimer = startTimer(LONGEST_WAIT_MS, () => this.open());
    const onPicture = () => {
      cancelTimer();
      cancelTimer = startTimer(AFTER_PICTURE_MS, () => this.open());
    };
    this.video.addEventListener('loadeddata', onPicture);
    this.opening = promise;
    this.release = () => {
      cancelTimer();
      this.video.removeEventListener('loadeddata', onPicture);
      delegate.resolve();
    };
  }

  open(): void {
    this.release?.();
    this.opening = this.release = undefined;
  }
}
