import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { ASSET_TYPE_PARAMETER, SearchGlobalFilter, SearchProfile } from '../../src/backoffice/json/protocol/vocabulary';
import { FOLDERS } from '../catalogue/folders';
import { findMoreLikeThis } from '../catalogue/moreLikeThis';
import { searchCatalogue } from '../catalogue/search';
import { orNotFound, Refusal } from '../server/jsonReply';
import { listParameter } from '../server/request';
import type { BackOfficeHandlers } from './call';
import { requireAsset } from './call';
import { listingOf } from './listing';

export const discoveryHandlers = {
  sendSearchQuery(call, { phrase }) {
    const { query } = call.request;
    const search = {
      phrase,
      language: call.view.language,
      assetTypes: listParameter(query, ASSET_TYPE_PARAMETER),
      globalFilter: choiceParameter(query, 'globalFilter', Object.values(SearchGlobalFilter)),
      profile: choiceParameter(query, 'profile', Object.values(SearchProfile)),
    };
    return listingOf(call, searchCatalogue(call.catalogue, search, call.nowMs));
  },

  getMoreLikeThis: (call, { assetId }) =>
    listingOf(call, findMoreLikeThis(call.catalogue, requireAsset(call, assetId), call.nowMs)),

  /** The newest films, of the genres that the query names or else of all. */
  sendRecommendationsQuery(call) {
    const genres = listParameter(call.request.query, 'genre');
    const { films } = call.catalogue.library;
    return listingOf(call, genres.length > 0 ? films.filter(({ genre }) => genres.includes(genre)) : films);
  },

  getFolder({ view: { language } }, { vendor, folderId }) {
    const { title, entries } = orNotFound(FOLDERS.get(`${vendor}:${folderId}`), 'folder');
    const items = entries.map(({ filter, title }) => ({
      slug: filter,
      title: title[language],
      images: [],
      actions: [{ dataType: 'FILTERNG', data: filter }],
      items: [],
    }));
    return { slug: folderId, title: title[language], images: [], items };
  },
} satisfies Partial<BackOfficeHandlers>;

function choiceParameter<Choice extends string>(
  query: URLSearchParams,
  name: string,
  choices: readonly Choice[],
): Choice | undefined {
  const choice = choices.find((known) => known === query.get(name));
  if (!choice && query.has(name)) throw new Refusal(HttpStatus.BadRequest, `${name}: expected ${choices.join(' or ')}`);
  return choice;
}
