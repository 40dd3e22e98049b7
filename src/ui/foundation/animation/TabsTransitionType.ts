export enum TabsTransitionType {
  /** The new tab fades in while the others fade out. */
  Parallel = 'parallel',
  /** The new tab fades in, and only then the others out: nothing behind them shows through. */
  Sequence = 'sequence',
}
