interface Step<State> {
  readonly state: State;
  readonly fromMs: number;
}

/** States that follow one another by the clock: what is to come is planned, and a newer plan replaces an older one. */
export class Timeline<State> {
  private steps: readonly Step<State>[] = [];

  constructor(
    private readonly first: State,
    private readonly startMs: number,
  ) {}

  at(nowMs: number): Step<State> {
    return this.steps.findLast(({ fromMs }) => fromMs <= nowMs) ?? { state: this.first, fromMs: this.startMs };
  }

  moveTo(state: State, fromMs: number): void {
    this.steps = [...this.steps.filter((step) => step.fromMs < fromMs), { state, fromMs }];
  }

  findNext(nowMs: number): Step<State> | undefined {
    return this.steps.find(({ fromMs }) => fromMs > nowMs);
  }
}
