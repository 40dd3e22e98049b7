export enum FirstBootAction {
  None = 'none',
  DelayedStartup = 'delayedStartup',
}
