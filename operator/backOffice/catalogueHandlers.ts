import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import { findContent } from '../catalogue/folders';
import { orNotFound, Refusal } from '../server/jsonReply';
import { listParameter } from '../server/request';
import { assetJson } from './assetJson';
import type { BackOfficeHandlers } from './call';
import { requireAsset } from './call';
import { listingOf, pageOf, parseTime, withinAskedDays } from './listing';
import { isWithinRatingLimit } from './ratingLimit';

export const catalogueHandlers = {
  getChannels: ({ catalogue, view }) => catalogue.channels.map((channel) => assetJson(channel, view)),

  getEPG({ request: { query }, catalogue, view }) {
    const fromMs = parseTime(query.get('startTime'), 'startTime');
    const toMs = parseTime(query.get('endTime'), 'endTime');
    const gridView = { ...view, fields: view.fields ?? ['description'] };
    return listParameter(query, 'stationIds')
      .map((uid) => catalogue.find(uid))
      .filter((asset) => asset?.type === Vrx8AssetType.EpgStation)
      .map((channel) => ({
        uid: channel.uid,
        events: catalogue.guide.getEvents(channel, fromMs, toMs).map((event) => assetJson(event, gridView)),
      }));
  },

  getContent(call, { filters }) {
    const assets = filters
      .split(',')
      .flatMap((id) => orNotFound(findContent(call.catalogue, id, call.nowMs), 'filter'));
    return listingOf(call, withinAskedDays([...new Set(assets)], call.request.query));
  },

  getAssetById(call, { assetId }) {
    const asset = requireAsset(call, assetId);
    if (!isWithinRatingLimit(asset, call.request)) throw new Refusal(HttpStatus.Forbidden, 'Above the rating limit');
    return assetJson(asset, call.view);
  },

  getAssetsByIds({ request, catalogue, view }) {
    const assets = listParameter(request.query, 'uids')
      .flatMap((uid) => catalogue.find(uid) ?? [])
      .filter((asset) => isWithinRatingLimit(asset, request));
    return pageOf(assets, request.query, (asset) => assetJson(asset, view));
  },

  getSeriesItemsPage(call, { assetId }) {
    const parent = requireAsset(call, assetId);
    const { seasons, episodes } = call.catalogue.library;
    const ownSeasons = seasons.filter((season) => season === parent || season.series === parent);
    const ownEpisodes = episodes.filter(({ season }) => ownSeasons.includes(season));
    const assetType = call.request.query.get('assetType');
    if (assetType === Vrx8AssetType.Season) return listingOf(call, ownSeasons);
    // The last season first: a client that sorts by number alone begins with the wrong episode 1.
    if (assetType === Vrx8AssetType.Episode) return listingOf(call, ownEpisodes.toReversed());
    throw new Refusal(HttpStatus.BadRequest, 'assetType: expected "season" or "episode"');
  },
} satisfies Partial<BackOfficeHandlers>;
