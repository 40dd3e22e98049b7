/** Where the viewer is on a page. */
export enum PagePlace {
  Banner,
  FirstRow,
  /** Somewhere below the first. */
  Rows,
}
