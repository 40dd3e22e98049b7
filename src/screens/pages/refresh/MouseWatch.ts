/**
 * Notes the time of the latest mouse activity anywhere in the window, to tell whether the mouse
 * has rested for a given time.
 */
const ACTIVITIES = ['mousemove', 'mousedown', 'wheel'] as const;

/** Knows, between `start` and `stop`, when the mouse was last used. */
export class MouseWatch {
  private lastActivityMs?: number;

  private readonly onActivity = (): void => {
    this.lastActivityMs = Date.now();
  };

  start(): void {
    // Counts as activity, so the full time must pass even if the mouse never moves.
    this.onActivity();
    for (const name of ACTIVITIES) window.addEventListener(name, this.onActivity, { capture: true, passive: true });
  }

  stop(): void {
    this.lastActivityMs = undefined;
    for (const name of ACTIVITIES) window.removeEventListener(name, this.onActivity, { capture: true });
  }

  isInactiveFor(ms: number): boolean {
    // False while stopped, however long ago the mouse moved.
    return this.lastActivityMs !== undefined && Date.now() - this.lastActivityMs >= ms;
  }
}
