import { compareArrays } from '../../../core/lists';
import { Log } from '../../../core/log';
import { isDesktopBrowser } from '../../../platform/flags';
import { IdleTimer } from './IdleTimer';

/** Empty when the focus has left the stack. */
export interface FocusedSwimlaneIndexes {
  readonly focusedRowIndex?: number;
  readonly focusedElementIndex?: number;
}

interface Attention {
  readonly isAppActive?: boolean;
  readonly focus?: FocusedSwimlaneIndexes;
  readonly hoveredRow?: number;
}

/** Tells which row of a stack the viewer is using: the focused one, or in a desktop browser that under the mouse. */
export class SwimlaneIdleTimer {
  private readonly idle = new IdleTimer((isReady) =>
    this.onBusyRow(isReady ? undefined : getWatchedRow(this.attention)),
  );
  readonly clear = this.idle.clear;
  readonly dispose = this.idle.dispose;

  constructor(
    private readonly tag: string,
    private attention: Attention,
    private readonly onBusyRow: (row: number | undefined) => void,
  ) {}

  /** Leaving a row counts only if it is the hovered one: the next row's entry may have been reported first. */
  setHovered(hovered: boolean, row: number): void {
    if (hovered || row === this.attention.hoveredRow) this.update({ hoveredRow: hovered ? row : undefined });
  }

  update(change: Attention): void {
    const former = this.attention;
    this.attention = { ...former, ...change };
    if (compareArrays(listTriggers(former), listTriggers(this.attention))) return;

    const row = getWatchedRow(this.attention);
    this.log('Clearing the timer:', this.attention);
    if (this.attention.isAppActive && row !== undefined) {
      this.log('Starting the timer for:', row);
      // Not cleared first: that would free the row for an instant, and refresh it under the viewer's hands.
      this.idle.start();
    } else {
      this.log(
        `Not starting the timer, ${this.attention.isAppActive ? 'no swimlane is focused' : 'app is not active'}.`,
      );
      this.clear();
    }
  }

  private log(message: string, ...details: unknown[]): void {
    Log.debug(`useSwimlaneIdleTimer.${this.tag}`, message, ...details);
  }
}

function getWatchedRow({ focus, hoveredRow }: Attention): number | undefined {
  return isDesktopBrowser ? hoveredRow : focus?.focusedRowIndex;
}

function listTriggers(attention: Attention): unknown[] {
  return [getWatchedRow(attention), attention.isAppActive, attention.focus?.focusedElementIndex];
}
