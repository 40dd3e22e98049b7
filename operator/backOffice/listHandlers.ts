import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import { Refusal } from '../server/jsonReply';
import { jsonBodyOf } from '../server/request';
import { assetJson } from './assetJson';
import type { BackOfficeHandlers } from './call';
import { requireAsset, requireProfile } from './call';
import { pageOf } from './listing';

/** The lists that a viewer keeps. Adding what is there, or removing what is not, changes nothing. */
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
    requireProfile(call, profileId).watchList.delete(assetId);
  },

  getFavoriteChannels: (call, { profileId }) =>
    [...requireProfile(call, profileId).favouriteChannels].map((uid) => ({ uid })),

  addFavoriteChannel(call, { profileId, channelId }) {
    const { uid, type } = requireAsset(call, channelId);
    if (type !== Vrx8AssetType.EpgStation) throw new Refusal(HttpStatus.BadRequest, 'Not a channel');
    requireProfile(call, profileId).favouriteChannels.add(uid);
  },

  removeFavoriteChannel(call, { profileId, channelId }) {
    requireProfile(call, profileId).favouriteChannels.delete(channelId);
  },
} satisfies Partial<BackOfficeHandlers>;
