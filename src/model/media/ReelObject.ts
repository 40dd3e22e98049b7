/*
 * Models a clip that has no streams of its own: what it plays is whatever its preview selects.
 * When the preview finds no stream, the reel has no playable either, and the inherited
 * `isPlayAllowed` answers false.
 */
import type { Picture } from '../pictures/Picture';
import { MediaObject } from './MediaObject';
import { MediaType } from './mediaTypes';
import type { BaseMetadata } from './metadata';
import type { PlaybackStreamObject } from './PlaybackStreamObject';
import type { PreviewObject } from './PreviewObject';

/** The collection that a reel belongs to. */
export interface ReelParent {
  readonly id: string;
  readonly title: string;
}

export interface ReelFields {
  readonly id: string;
  readonly name: string;
  readonly metadata: BaseMetadata;
  readonly preview: PreviewObject;
  readonly parent?: ReelParent;
  readonly orientation?: string;
  readonly pictures?: readonly Picture[];
}

/** A short clip. */
export class ReelObject extends MediaObject {
  readonly metadata: BaseMetadata;
  readonly preview: PreviewObject;
  readonly parent?: ReelParent;
  /** As the back office names it. */
  readonly orientation: string;

  constructor(fields: ReelFields) {
    super(fields.id, fields.name);
    this.metadata = fields.metadata;
    this.preview = fields.preview;
    this.parent = fields.parent;
    this.orientation = fields.orientation ?? '';
    // Keeps the empty list that the base class has already set when none are given.
    this.pictures = fields.pictures ?? this.pictures;
  }

  getType(): MediaType {
    return MediaType.Reel;
  }

  /**
   * Asked anew each time, so streams that the preview receives later are taken into account.
   */
  getPlayable(): PlaybackStreamObject | undefined {
    return this.preview.getPlayable();
  }
}
