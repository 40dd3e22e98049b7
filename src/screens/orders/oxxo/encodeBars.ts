import { CODE128 } from 'jsbarcode/bin/barcodes/CODE128/index.js';

/** The dark bars, as the path of an SVG that is as wide as the code has modules, and 1 high. */
export interface Bars {
  readonly width: number;
  readonly path: string;
}

/** In Code 128. Nothing for a text that it has no signs for. */
export function encodeBars(text: string): Bars | undefined {
  if (!/^[ -~]+$/.test(text)) return undefined;
  const { data } = new CODE128(text, {}).encode();
  let width = 0;
  let path = '';
  for (const { length, 0: kind } of data.match(/0+|1+/g) ?? []) {
    if (kind === '1') path += `M${width} 0h${length}v1h-${length}z`;
    width += length;
  }
  return { width, path };
}
