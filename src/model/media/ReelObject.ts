import type { MediaObject } from './MediaObject';
import type { BaseMetadata } from './metadata';

/** A short clip. */
export interface ReelObject extends MediaObject {
  readonly metadata: BaseMetadata;
  readonly orientation: string;
  /** The collection that it belongs to. */
  readonly parent?: { readonly id: string; readonly title: string };
}
