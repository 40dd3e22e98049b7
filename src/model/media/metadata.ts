import type { Picture } from '../pictures/Picture';
import { NONE } from './none';

export class Genre {
  constructor(
    readonly code: string,
    readonly name: string,
  ) {}
}

export interface Tag {
  readonly code: string;
  readonly name: string;
}

/** A member of the cast or crew. */
export class Credits {
  pictures: readonly Picture[] = NONE;

  constructor(
    readonly firstName: string,
    readonly lastName: string,
  ) {}
}

export class TeamObject {
  readonly name: string;
  readonly isHome: boolean;
  readonly logo: Picture | null;

  constructor(team: { readonly name: string; readonly isHome: boolean; readonly logo?: Picture | null }) {
    this.name = team.name;
    this.isHome = team.isHome;
    this.logo = team.logo ?? null;
  }
}

export class BaseMetadata {
  shortSynopsis = '';
  mediumSynopsis = '';
  longSynopsis = '';
  genres: readonly Genre[] = NONE;
  /** The names that an outside database gives. */
  imdbGenres: readonly string[] = NONE;
  tags: readonly Tag[] = NONE;
  actors: readonly Credits[] = NONE;
  directors: readonly Credits[] = NONE;
  teams: readonly TeamObject[] = NONE;
  /** -1 when unknown. */
  productionYear = -1;
  productionLocation = '';
  originalAirDate?: Date;
  /** In seconds; 0 when unknown. */
  duration = 0;
  /** One line on the teams or the fixture. */
  sportsInfo = '';
  /** Other than 0, it marks content that is directed at children. */
  coppa = 0;
}

export class SportMetadata extends BaseMetadata {
  sportsName = '';
  competitionName = '';
  stadiumName = '';
  season = '';
  teamType = '';
  gameTime: Date | null = null;
}

/** Stands in where an item has no metadata. */
export class InvalidMetadata extends BaseMetadata {}
