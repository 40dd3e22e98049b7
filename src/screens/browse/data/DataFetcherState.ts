export enum DataFetcherState {
  Loading = 0,
  HasData = 1,
  NoData = 2,
}
