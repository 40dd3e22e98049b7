import type { Picture } from '../pictures/Picture';

export interface Genre {
  readonly code: string;
  readonly name: string;
}

export interface Tag {
  readonly code: string;
  readonly name: string;
}

export interface Credits {
  readonly firstName: string;
  readonly lastName: string;
  readonly pictures: readonly Picture[];
}

export class BaseMetadata {
  shortSynopsis = '';
  mediumSynopsis = '';
  longSynopsis = '';
  genres: readonly Genre[] = [];
  tags: readonly Tag[] = [];
  actors: readonly Credits[] = [];
  directors: readonly Credits[] = [];
  /** -1 when unknown. */
  productionYear = -1;
  /** In seconds; 0 when unknown. */
  duration = 0;
}
