/** In CSS pixels, from the corner of the tile. */
export interface Box {
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
}

export interface Tile {
  readonly testId: string;
  readonly width: number;
  readonly height: number;
  readonly pictures: readonly { readonly box: Box; readonly url: string }[];
  readonly labels: readonly { readonly box: Box; readonly text: string; readonly fontSize: number }[];
}

export interface Row {
  readonly title: string;
  readonly tiles: readonly Tile[];
}

/** The client's home screen as plain data, from which the peers draw theirs. */
export interface Wall {
  /** The height of the banner above the rows. The peers leave that space empty. */
  readonly top: number;
  readonly rows: readonly Row[];
  /** The HLS addresses of the first channels, in the order of zapping. */
  readonly streams: readonly string[];
}
