/** Where a tile stands decides what it says. */
export enum MediaTileType {
  /** In a row or a grid. */
  Default = 0,
  /** With its texts beside the picture. */
  List = 3,
  /** Among the episodes of a season. */
  Episode = 1,
  /** Among what was found. */
  Search = 2,
}
