export enum PCChangeStatus {
  /** What is shown stays, but its locks may have changed. */
  NeedRefresh = 0,
  /** Other content may be shown now. */
  NeedChange = 1,
}
