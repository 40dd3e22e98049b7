/**
 * Names what a pager announces and fixes the arguments of each event. A data change carries the
 * whole list as it stands afterwards, along with the place and number of the items concerned.
 */
export enum PagerEvent {
  LoadingStarted = 'loadingStarted',
  DataChanged = 'dataChanged',
  ErrorOccurred = 'errorOccurred',
}

export enum PagerDataChangeType {
  Added = 'added',
  Removed = 'removed',
}

export interface PagerDataChange<Item> {
  readonly data: readonly Item[];
  readonly hasMoreData: boolean;
  readonly changeType: PagerDataChangeType;
  readonly changedItemsStartIndex: number;
  readonly numChangedItems: number;
}

export interface PagerEvents<Item> {
  [PagerEvent.LoadingStarted]: [isFirstPage: boolean];
  [PagerEvent.DataChanged]: [change: PagerDataChange<Item>];
  [PagerEvent.ErrorOccurred]: [error: unknown];
}
