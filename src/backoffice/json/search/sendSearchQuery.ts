/*
 * Sends one search request and returns the raw JSON, which the caller has to map. The source
 * decides the asset types and whether the catalogue's fields parameter and the adult headers go
 * along.
 */
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { QueryParams } from '../../../core/url';
import { SearchSource } from '../../../model/catalog/search';
import { adapterContext } from '../../core/AdapterContext';
import { getAdultHeaders, getCatalogueSearchFieldsParam } from '../catalogue/query';
import { ASSET_TYPE_PARAMETER, Vrx8AssetType } from '../protocol/vocabulary';
import { Vrx8Api } from '../requests/Vrx8Api';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';

const { EpgEvent, EpgStation, Episode, Movie, Reel, Series, Show, Sport } = Vrx8AssetType;

export async function sendSearchQuery(
  { vrx8Requester }: Vrx8CatalogAdapter,
  source: SearchSource,
  phrase: string,
  params: QueryParams = {},
): Promise<unknown> {
  // Later spreads win: the caller's parameters can replace those of the source, and both can
  // replace the language.
  const query = { language: adapterContext.language, ...paramsOf(source), ...params };
  const headers = source === SearchSource.Channel ? {} : getAdultHeaders();
  return vrx8Requester.sendRequest(Vrx8Api.sendSearchQuery(phrase, query, headers));
}

function paramsOf(source: SearchSource): QueryParams {
  const fields = getCatalogueSearchFieldsParam();
  if (source === SearchSource.Channel) return { [ASSET_TYPE_PARAMETER]: EpgStation };
  if (source === SearchSource.Epg) return { fields, [ASSET_TYPE_PARAMETER]: EpgEvent };
  if (source === SearchSource.Vod) {
    return { fields, [ASSET_TYPE_PARAMETER]: [Movie, Series, Show, Episode, Sport].join(',') };
  }
  if (source === SearchSource.Reel) return { [ASSET_TYPE_PARAMETER]: Reel };
  // Such a source, the summary for one, has no query of its own. Since the caller is async, this
  // reaches it as a rejection.
  throw new MWError(MWErrorType.NotSupported, `Not supported source: ${source}`);
}
