/*
 * Models a game on top of the on-demand base, which supplies contents, entitlement, progress and
 * blocking. The constructor turns omitted fields into defaults, so readers of the flags and the
 * language need no check for absence.
 */
import type { Picture } from '../pictures/Picture';
import { MediaType, SportEventType } from './mediaTypes';
import type { SportMetadata } from './metadata';
import { OnDemandObject } from './OnDemandObject';

export interface SportEventFields {
  readonly id: string;
  readonly name: string;
  readonly metadata: SportMetadata;
  readonly sportEventType: SportEventType;
  readonly language?: string;
  readonly pictures?: readonly Picture[];
  readonly featured?: boolean;
  readonly postponed?: boolean;
  readonly downloadable?: boolean;
  readonly contentProvider?: string;
}

/** A game: on demand like a title, or what a live event shows. */
export class SportEventObject extends OnDemandObject {
  readonly metadata: SportMetadata;
  readonly sportEventType: SportEventType;
  readonly language: string;
  /** The operator promotes it. */
  readonly featured: boolean;
  readonly postponed: boolean;
  readonly downloadable: boolean;

  constructor(fields: SportEventFields) {
    super(fields.id, fields.name);
    this.metadata = fields.metadata;
    this.sportEventType = fields.sportEventType;
    this.language = fields.language ?? '';
    this.pictures = fields.pictures ?? this.pictures;
    this.featured = fields.featured ?? false;
    this.postponed = fields.postponed ?? false;
    // Not enough by itself: the inherited `isDownloadable` also asks for entitlement.
    this.downloadable = fields.downloadable ?? false;
    this.contentProvider = fields.contentProvider;
  }

  getType(): MediaType {
    return MediaType.Sport;
  }

  /**
   * Both conditions must hold: a game of another type is refused even where the configuration
   * enables the watch list, and a VOD game still has to pass the base class's check of
   * configuration and vendor.
   */
  override isAllowedOnWatchList(): boolean {
    return this.sportEventType === SportEventType.VOD && super.isAllowedOnWatchList();
  }

  override toString(): string {
    return `${super.toString()} (${this.sportEventType})`;
  }
}
