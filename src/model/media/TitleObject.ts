import type { EventObject } from './EventObject';
import { MediaType, TitleType } from './mediaTypes';
import { BaseMetadata } from './metadata';
import { NONE } from './none';
import { OnDemandObject } from './OnDemandObject';

/** A number is -1 where the back office gives none. */
export interface Episode {
  readonly seriesId: string;
  readonly seriesName: string;
  readonly seasonId: string;
  readonly seasonName: string;
  readonly seasonNumber: number;
  readonly title: string;
  readonly number: number;
  readonly firstEpisodeOfSeason?: boolean;
  readonly vendor?: string;
}

/** A film, show, episode or trailer, or what a guide event airs. */
export class TitleObject extends OnDemandObject {
  /** The guide events that air it. */
  events: readonly EventObject[] = NONE;
  isTrailer = false;
  /** Settles once prices that it still lacks have joined it. */
  latePrices?: Promise<void>;
  /** Of a trailer: the title that it is for. */
  parentId?: string;

  constructor(
    id = '',
    name = '',
    readonly type = TitleType.UNKNOWN,
    readonly metadata = new BaseMetadata(),
    public episode: Episode | null = null,
    readonly downloadable = false,
    readonly language = '',
  ) {
    super(id, name);
  }

  getType(): MediaType {
    return MediaType.Title;
  }
}
