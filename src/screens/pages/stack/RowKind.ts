/** What a row's items are drawn as. */
export enum RowKind {
  Media,
  /** The entries of a menu or of a media folder. */
  Menu,
  Reels,
  HighlightedBanner,
}
