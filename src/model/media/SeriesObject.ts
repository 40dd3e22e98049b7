/*
 * Represents a series and its seasons with one class, told apart by `seriesType`, which also
 * decides the media type that `equals` compares.
 */
import { MediaObject } from './MediaObject';
import { MediaType, SeriesType } from './mediaTypes';
import type { BaseMetadata } from './metadata';
import { NONE } from './none';
import type { TitleObject } from './TitleObject';

/** A series, or one season of it. */
export class SeriesObject extends MediaObject {
  seasons: readonly SeriesObject[] = NONE;
  /** Its episodes. */
  titles: readonly TitleObject[] = NONE;
  seasonSortDescending = false;
  episodeSortDescending = false;
  /** Of a season. */
  parentSeriesId?: string;

  constructor(
    id: string,
    name: string,
    readonly metadata: BaseMetadata,
    readonly seriesType: SeriesType,
    public seasonNumber = -1,
  ) {
    super(id, name);
  }

  getType(): MediaType {
    return this.seriesType === SeriesType.Season ? MediaType.Season : MediaType.Series;
  }

  /**
   * Only its episodes can play, so the inherited `isPlayAllowed` is false for a series or season.
   */
  getPlayable(): undefined {
    return undefined;
  }
}
