import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { Vrx8SortOrder } from '../../src/backoffice/json/protocol/vocabulary';
import type { Asset } from '../catalogue/assets';
import { DAY_MS } from '../catalogue/time';
import type { Language } from '../language';
import { Refusal } from '../server/jsonReply';
import { listParameter } from '../server/request';
import { assetJson } from './assetJson';
import type { Call } from './call';
import { isWithinRatingLimit } from './ratingLimit';

const DEFAULT_PAGE_SIZE = 20;

type Field = (asset: Asset) => number | undefined;

const startTime: Field = (asset) => ('startMs' in asset ? asset.startMs : undefined);
const endTime: Field = (asset) => ('endMs' in asset ? asset.endMs : undefined);

const SORT_FIELDS = new Map<string, Field>([
  ['startTime', startTime],
  ['releaseYear', (asset) => ('year' in asset ? asset.year : undefined)],
  ['number', (asset) => ('number' in asset ? asset.number : undefined)],
  ['seasonNumber', (asset) => ('season' in asset ? asset.season.number : undefined)],
]);

/** The page of these assets that the request asks for. */
export function listingOf({ request, view }: Call, assets: readonly Asset[]): object {
  const allowed = assets.filter((asset) => isWithinRatingLimit(asset, request));
  return pageOf(sortedAsAsked(allowed, request.query, view.language), request.query, (asset) => assetJson(asset, view));
}

/** Pages count from 1. The services have three names for the size of one. An empty one has no list. */
export function pageOf<Item>(items: readonly Item[], query: URLSearchParams, toJson: (item: Item) => unknown): object {
  const page = countParameter(query, 'page') ?? 1;
  const size =
    countParameter(query, 'size') ??
    countParameter(query, 'count') ??
    countParameter(query, 'limit') ??
    DEFAULT_PAGE_SIZE;
  const content = items.slice((page - 1) * size, page * size).map(toJson);
  return { content: content.length > 0 ? content : undefined, totalElements: items.length };
}

function sortedAsAsked(assets: readonly Asset[], query: URLSearchParams, language: Language): Asset[] {
  const comparisons = listParameter(query, 'sort').map((sort) => comparisonFor(sort, language));
  return assets.toSorted((a, b) => comparisons.reduce((order, compare) => order || compare(a, b), 0));
}

/** Both days of a range count whole. An asset without such a time is not held to it. */
export function withinAskedDays(assets: readonly Asset[], query: URLSearchParams): readonly Asset[] {
  return Object.entries({ startTime, endTime }).reduce((kept, [name, field]) => {
    const [firstDay, lastDay] = listParameter(query, `parameters[${name}:range]`);
    if (!firstDay) return kept;
    const fromMs = parseTime(firstDay, name);
    const toMs = parseTime(lastDay, name) + DAY_MS;
    return kept.filter((asset) => {
      const timeMs = field(asset);
      return timeMs === undefined || (fromMs <= timeMs && timeMs < toMs);
    });
  }, assets);
}

export function parseTime(value: string | null | undefined, name: string): number {
  const timeMs = Date.parse(value ?? '');
  if (Number.isNaN(timeMs)) throw new Refusal(HttpStatus.BadRequest, `${name}: expected a time`);
  return timeMs;
}

function comparisonFor(sort: string, language: Language): (a: Asset, b: Asset) => number {
  const [name = '', order] = sort.split('-');
  const sign = order === Vrx8SortOrder.Descending ? -1 : 1;
  if (name === 'title') return (a, b) => sign * a.title[language].localeCompare(b.title[language], language);
  const field = SORT_FIELDS.get(name);
  if (!field) throw new Refusal(HttpStatus.BadRequest, `sort: no field "${name}"`);
  return (a, b) => sign * ((field(a) ?? 0) - (field(b) ?? 0));
}

function countParameter(query: URLSearchParams, name: string): number | undefined {
  const value = query.get(name);
  if (value === null) return undefined;
  if (!/^[1-9]\d*$/.test(value)) throw new Refusal(HttpStatus.BadRequest, `${name}: expected a number from 1`);
  return Number(value);
}
