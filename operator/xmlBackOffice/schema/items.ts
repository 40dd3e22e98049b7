import { Vrx8AssetType } from '../../../src/backoffice/json/protocol/vocabulary';
import type { Asset, Episode, Film, GuideEvent, Programme, Season, Series, Trailer } from '../../catalogue/assets';
import type { Catalogue } from '../../catalogue/Catalogue';
import type { ProgrammeRecording } from '../../household/recordings';

/** What airs has a title of its own, apart from that on demand: clients leave out on-demand titles that are on air. */
export interface Title {
  readonly work: Programme | Trailer;
  readonly isOnTv: boolean;
}

/** Something that plays. */
export type Content =
  | { readonly kind: 'onDemand'; readonly asset: Programme | Trailer; readonly isInSd?: boolean }
  /** The same film in another application. */
  | { readonly kind: 'partner'; readonly asset: Film }
  | { readonly kind: 'catchUp'; readonly asset: GuideEvent }
  | { readonly kind: 'recording'; readonly asset: GuideEvent; readonly recording: ProgrammeRecording };

/** For what isn't put on or taken off at a certain time: further than anybody asks, either way. */
export const FOREVER = { fromMs: Date.parse('2015-01-01'), untilMs: Date.parse('2115-01-01') };

const WORKS: readonly Vrx8AssetType[] = [
  Vrx8AssetType.Movie,
  Vrx8AssetType.Show,
  Vrx8AssetType.Episode,
  Vrx8AssetType.Trailer,
];

/** What was recorded of one title, once or several times. */
export interface RecordedTitle {
  readonly title: Title;
  readonly recordings: readonly ProgrammeRecording[];
}

const ON_TV = '-on-tv';
/** What the id of a content ends with that is a film's second one, in lower quality. */
export const IN_SD = '-sd';
/** One title both on demand and on television, as real catalogues have them. */
const FILM_ON_BOTH = 'film-101';

export function titleIdOf(title: Title): string {
  return title.work.uid + (isOnDemand(title) ? '' : ON_TV);
}

export function isOnDemand({ work, isOnTv }: Title): boolean {
  return !isOnTv || work.uid === FILM_ON_BOTH;
}

export function isAired({ work, isOnTv }: Title): boolean {
  return isOnTv || work.uid === FILM_ON_BOTH;
}

export function findTitle(id: string, catalogue: Catalogue): Title | undefined {
  const isOnTv = id.endsWith(ON_TV);
  const asset = catalogue.find(id.replace(ON_TV, ''));
  // In the guide a match is a programme like others.
  if (isOnTv && asset?.type === Vrx8AssetType.Sport) return { work: { ...asset, type: Vrx8AssetType.Show }, isOnTv };
  return isWork(asset) ? { work: asset, isOnTv } : undefined;
}

export function isWork(asset: Asset | undefined): asset is Title['work'] {
  return asset !== undefined && WORKS.includes(asset.type);
}

export function titleOf(work: Title['work']): Title {
  return { work, isOnTv: false };
}

export function titleOnTv({ programme }: GuideEvent): Title {
  return { work: programme, isOnTv: true };
}

/** That under which it is known here, if it has one. */
export function titlesOf(asset: Asset): Title[] {
  if (asset.type === Vrx8AssetType.EpgEvent) return [titleOnTv(asset)];
  return isWork(asset) ? [titleOf(asset)] : [];
}

export function isEpisode(asset: Asset): asset is Episode {
  return asset.type === Vrx8AssetType.Episode;
}

export function isSeries(asset: Asset): asset is Series | Season {
  return asset.type === Vrx8AssetType.Series || asset.type === Vrx8AssetType.Season;
}

/** Such as "PT90S". */
export function durationText(lengthMs: number): string {
  return `PT${lengthMs / 1000}S`;
}
