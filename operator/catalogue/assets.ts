import type { Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import type { ContentManager, SoftLinkType } from '../../src/model/media/mediaTypes';
import type { Genre } from '../genre';
import type { Text } from '../language';
import type { StreamFormat } from '../streams/streamSource';

export const RATING_AUTHORITY = 'CRB';
/** Of another country. No profile here can choose a limit in its system. */
export const FOREIGN_RATING_AUTHORITY = 'NFO';

/** An application of another company, which plays some of the films. */
export const PARTNER = 'Lumaro Play';
export const RATINGS = ['All', '7', '12', '16', '18'] as const;
export type Rating = (typeof RATINGS)[number];

/** The highest rating that the demonstration profiles may see. */
export const PROFILE_RATING_LIMIT: Rating = '16';

interface Named<Type extends Vrx8AssetType> {
  readonly type: Type;
  readonly uid: string;
  readonly title: Text;
  readonly genre: Genre;
}

export interface Work<Type extends Vrx8AssetType> extends Named<Type> {
  readonly synopsis: Text;
  readonly longSynopsis?: Text;
  readonly year?: number;
  readonly rating: Rating;
  readonly actors?: readonly Text[];
  readonly directors?: readonly Text[];
  readonly pictureFault?: 'none' | 'missing';
}

interface Running {
  readonly durationS: number;
}

interface Scheduled {
  readonly startMs: number;
  readonly endMs: number;
}

export interface Film extends Work<Vrx8AssetType.Movie>, Running {
  readonly isProtected?: boolean;
  readonly hasAds?: boolean;
  readonly hasSpecialTracks?: boolean;
  readonly trailer?: Trailer;
  /** A film that is promoted while this one plays. */
  readonly promotes?: Film;
  /** Another application that plays it too. */
  readonly partner?: string;
  /** Another company that serves it, and wants to hear how it is watched. Only the XML back office knows of any. */
  readonly manager?: ContentManager;
}

/** Serves as its film's preview too. */
export type Trailer = Work<Vrx8AssetType.Trailer> & Running;
export type Show = Work<Vrx8AssetType.Show> & Running;
export type Series = Work<Vrx8AssetType.Series>;

export interface Season extends Work<Vrx8AssetType.Season> {
  readonly number: number;
  readonly series: Series;
}

export interface Episode extends Work<Vrx8AssetType.Episode>, Running {
  readonly number: number;
  readonly season: Season;
}

export interface Match extends Work<Vrx8AssetType.Sport>, Running {
  readonly sportName: Text;
  readonly competition: Text;
  readonly stadium: Text;
  readonly isFeatured: boolean;
  readonly teamType: string | undefined;
  /** The home team first. */
  readonly teams: readonly Text[];
  readonly startMs: number;
}

export interface LiveEvent extends Named<Vrx8AssetType.LiveEvent>, Scheduled {
  readonly match: Match;
}

export interface Reel extends Work<Vrx8AssetType.Reel>, Running {
  readonly film: Film;
}

export interface Channel extends Named<Vrx8AssetType.EpgStation> {
  readonly number: number;
  readonly kind: 'television' | 'radio' | 'fast';
  readonly isSubscribed: boolean;
  readonly hasLogo: boolean;
  readonly hasBackdrop: boolean;
  readonly showsFilms: boolean;
  readonly format: StreamFormat;
  readonly isProtected: boolean;
  /** Where it leads, in place of a stream and a guide. */
  readonly link?: { readonly type: SoftLinkType; readonly id: string };
  /** Each of its programmes is sold by itself. */
  readonly isPayPerView?: boolean;
  readonly isAdult?: boolean;
}

export type Programme = Film | Show | Episode;

export interface GuideEvent extends Named<Vrx8AssetType.EpgEvent>, Scheduled {
  readonly channel: Channel;
  readonly programme: Programme;
  readonly isLive: boolean;
  /** Absent where there is no catch-up. */
  readonly catchUpEndMs?: number;
}

export type Asset = Programme | Series | Season | Match | LiveEvent | Reel | Trailer | Channel | GuideEvent;
