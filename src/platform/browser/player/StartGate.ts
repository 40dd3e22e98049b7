import { createDelegatedPromise } from '../../../core/delegatedPromise';
import { startTimer } from '../../../core/timers';

/** Time for the picture to reach the screen. */
const AFTER_PICTURE_MS = 50;
/** A device that shows nothing this long after the header of the stream may want more before it does. */
const AFTER_HEADER_MS = 400;
const LONGEST_WAIT_MS = 1000;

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
    const cancelTimers: (() => void)[] = [];
    const openAfter = (waitMs: number) => void cancelTimers.push(startTimer(waitMs, () => this.open()));
    const onHeader = () => openAfter(AFTER_HEADER_MS);
    const onPicture = () => openAfter(AFTER_PICTURE_MS);
    openAfter(LONGEST_WAIT_MS);
    this.video.addEventListener('loadedmetadata', onHeader);
    this.video.addEventListener('loadeddata', onPicture);
    this.opening = promise;
    this.release = () => {
      for (const cancel of cancelTimers) cancel();
      this.video.removeEventListener('loadedmetadata', onHeader);
      this.video.removeEventListener('loadeddata', onPicture);
      delegate.resolve();
    };
  }

  open(): void {
    this.release?.();
    this.opening = this.release = undefined;
  }
}
