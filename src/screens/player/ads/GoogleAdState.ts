export enum GoogleAdState {
  /** None is wanted, or it could not be loaded, or it was closed. */
  Idle = 0,
  Loading = 1,
  Present = 2,
}
