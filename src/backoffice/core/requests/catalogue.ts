import type { QueryParams } from '../../../core/url';
import type { HeaderMap, Vrx8Request } from '../Vrx8Request';
import { requestTo } from '../Vrx8Request';
import { Vrx8Endpoints } from '../wire/endpoints';

export type FixedPaging = { readonly page: number; readonly limit: number };

export function getChannels(language: string): Vrx8Request {
  return { ...requestTo(Vrx8Endpoints.getChannels, {}), queryParams: { language } };
}

export function getEPG(stationIds: readonly string[], start: Date, end: Date): Vrx8Request {
  const queryParams = { stationIds: stationIds.join(','), startTime: toMinute(start), endTime: toMinute(end) };
  return { ...requestTo(Vrx8Endpoints.getEPG, {}), queryParams };
}

export function getContent(
  filters: readonly string[],
  queryParams: QueryParams,
  additionalHeaders: HeaderMap,
): Vrx8Request {
  return { ...requestTo(Vrx8Endpoints.getContent, { filters }), queryParams, additionalHeaders };
}

/** "2025-03-01T18:30Z" */
function toMinute(date: Date): string {
  return `${date.toISOString().slice(0, 16)}Z`;
}
