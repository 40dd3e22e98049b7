/** Tells presses that were meant from those of somebody who goes on pressing, and has read nothing of what has come since. */
export class HastyPresses {
  private lastMs = 0;

  constructor(private readonly restMs: number) {}

  /** Something has come that is to be read before a press counts. */
  readonly begin = (): void => {
    this.lastMs = Date.now();
  };

  /** To be asked at each press: only a rest ends the haste. */
  isHasty(): boolean {
    const isHasty = Date.now() - this.lastMs < this.restMs;
    if (isHasty) this.begin();
    return isHasty;
  }
}
