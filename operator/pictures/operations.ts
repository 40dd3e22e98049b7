import type { Size } from './pictureSource';

/** What an address asks to be done to a picture. A side of 0 follows from the other one. */
export interface Operations extends Size {
  readonly fitIn: boolean;
  readonly upscale: boolean;
  readonly stretch: boolean;
  readonly fillBlur: boolean;
  readonly grayscale: boolean;
  readonly format?: 'webp' | 'avif';
}

export const NO_OPERATIONS: Operations = {
  width: 0,
  height: 0,
  fitIn: false,
  upscale: false,
  stretch: false,
  fillBlur: false,
  grayscale: false,
};

const FILTERS = new Map<string, Partial<Operations>>([
  ['upscale()', { upscale: true }],
  ['stretch()', { stretch: true }],
  ['fill(blur)', { fillBlur: true }],
  ['grayscale()', { grayscale: true }],
  ['format(webp)', { format: 'webp' }],
  ['format(avif)', { format: 'avif' }],
]);

// "smart" changes nothing: every scene is composed around its middle, which is what a plain crop keeps.
const ADDRESS = /^(fit-in\/)?(?:(\d+)x(\d+)\/)?(?:smart\/)?(?:filters:([^/]*)\/)?(.+)$/;

/** Splits "[fit-in/][WxH/][smart/][filters:…/]source". An unknown filter makes it unreadable, so that it gets noticed. */
export function parseOperations(path: string): { operations: Operations; source: string } | undefined {
  const [, fitIn, width = 0, height = 0, filters, source] = ADDRESS.exec(path) ?? [];
  if (source === undefined) return undefined;
  const operations = { ...NO_OPERATIONS, fitIn: fitIn !== undefined, width: Number(width), height: Number(height) };
  for (const name of filters?.split(':') ?? []) {
    const filter = FILTERS.get(name);
    if (!filter) return undefined;
    Object.assign(operations, filter);
  }
  return { operations, source };
}
