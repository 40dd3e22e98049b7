/** States that follow one another by the clock: what is to come is planned, and a newer plan replaces an older one. */
export class Timeline<State> {
  private steps: readonly { readonly state: State; readonly fromMs: number }[] = [];

  constructor(
    private readonly first: State,
    private readonly startMs: number,
  ) {}

  at(nowMs: number): { readonly state: State; readonly fromMs: number } {
    return this.steps.findLast(({ fromMs }) => fromMs <= nowMs) ?? { state: this.first, fromMs: this.startMs };
  }

  moveTo(state: State, fromMs: number): void {
    this.steps = [...this.steps.filter((step) => step.fromMs < fromMs), { state, fromMs }];
  }

  hasMoreAfter(nowMs: number): boolean {
    return this.steps.some(({ fromMs }) => fromMs > nowMs);
  }
}
