import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import { Refusal } from '../server/jsonReply';
import { jsonBodyOf } from '../server/request';
import { assetJson } from './assetJson';
import type { BackOfficeHandlers } from './call';
import { requireAsset, requireProfile } from './call';
import { pageOf } from './listing';

/** The lists that a viewer keeps. Adding what is there changes nothing, and removing what is not is refused. */
export const listHandlers = {
  getWatchList(call, { profileId }) {
    const assets = [...requireProfile(call, profileId).watchList].flatMap((uid) => call.catalogue.find(uid) ?? []);
    return pageOf(assets.reverse(), call.request.query, (asset) => ({ assetMetadata: assetJson(asset, call.view) }));
  },

  addMediaToWatchList(call, { profileId, assetId }) {
    const { uid, type } = requireAsset(call, assetId);
    if (jsonBodyOf(call.request).assetType !== type) {
      throw new Refusal(HttpStatus.BadRequest, `assetType: expected "${type}"`);
    }
    requireProfile(call, profileId).watchList.add(uid);
  },

  removeMediaFromWatchList(call, { profileId, assetId }) {
    if (!requireProfile(call, profileId).watchList.delete(assetId)) throw notListed();
  },

  getFavoriteChannels: (call, { profileId }) =>
    [...requireProfile(call, profileId).favouriteChannels].map((uid) => ({ uid })),

  addFavoriteChannel(call, { profileId, channelId }) {
    const { uid, type } = requireAsset(call, channelId);
    if (type !== Vrx8AssetType.EpgStation) throw new Refusal(HttpStatus.BadRequest, 'Not a channel');
    requireProfile(call, profileId).favouriteChannels.add(uid);
  },

  removeFavoriteChannel(call, { profileId, channelId }) {
    if (!requireProfile(call, profileId).favouriteChannels.delete(channelId)) throw notListed();
  },
} satisfies Partial<BackOfficeHandlers>;

function notListed(): Refusal {
  return new Refusal(HttpStatus.NotFound, 'It is not on the list');
}
