import { mw } from '../../../core/mw';
import { Timer } from '../../../core/Timer';
import { SECOND_MS } from '../../../core/time';
import { isDesktopBrowser } from '../../../platform/flags';
import { MouseWatch } from './MouseWatch';

/** Decides when the viewer has left something alone for long enough that it may change before their eyes. */
export class IdleTimer {
  private readonly interval = new Timer(true);
  private readonly mouse = isDesktopBrowser ? new MouseWatch() : undefined;

  /** `onReadiness` may be told the same again. */
  constructor(private readonly onReadiness: (isReadyForRefresh: boolean) => void) {}

  /** With an idle time of 0 it stays not ready until it is cleared. */
  readonly start = (): void => {
    const idleMs = mw.configuration.swimlaneAutorefreshIdleTime * SECOND_MS;
    this.mouse?.start();
    if (idleMs > 0) this.interval.start(() => this.onReadiness(this.mouse?.isInactiveFor(idleMs) ?? true), idleMs);
    else this.interval.stop();
    this.onReadiness(false);
  };

  readonly clear = (): void => {
    this.dispose();
    this.onReadiness(true);
  };

  /** Unlike `clear`, it tells nobody. */
  readonly dispose = (): void => {
    this.interval.stop();
    this.mouse?.stop();
  };
}
