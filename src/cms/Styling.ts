import type { Nested } from '../core/dottedKeys';
import { expandDottedKeys } from '../core/dottedKeys';
import { readEach, readRecord } from '../core/wire';

/** Addresses by role, such as "loadingScreen.default". */
export type StylingImages = Readonly<Record<string, string>>;

/** One revision of a brand's look. */
export interface Styling {
  readonly brand: string;
  readonly version: string;
  /** Only ever compared for equality. */
  readonly revision: string;
  readonly images: StylingImages;
  /** The colour scheme: "menu.base" of the content service is `styling.menu.base`. */
  readonly styling: Nested<string>;
}

export function stylingFromJson(json: unknown): Styling {
  const wire = readRecord(json, 'brand');
  return {
    brand: wire.text('brand'),
    version: wire.id('version'),
    revision: wire.id('revision'),
    images: extractImages(wire.fields.images) ?? {},
    styling: expandDottedKeys(wire.record('colorSchema').fields),
  };
}

/** Reads back the JSON text of a `Styling`, which another version of the application may have written. */
export function stylingFromStoredText(text: string): Styling {
  const { fields } = readRecord(JSON.parse(text), 'cachedStyling');
  const images = Object.entries(fields.images ?? {}).map(([role, url]) => ({ role, url }));
  return stylingFromJson({ ...fields, images, colorSchema: fields.styling });
}

function extractImages(json: unknown): StylingImages | null {
  return Array.isArray(json) ? Object.fromEntries(readEach(json, 'brand.images', imageFromJson)) : null;
}

function imageFromJson(json: unknown): [role: string, url: string] {
  const wire = readRecord(json, 'brand.image');
  return [wire.text('role'), wire.text('url')];
}
