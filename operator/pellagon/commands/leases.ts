/*
 * Opens, renews and cancels the leases under which devices play television and titles. Opening
 * checks that the asset exists, then that the device is at home, then that the household is
 * entitled to it; only then is the lease store asked. The refusals for network and entitlement
 * carry HTTP 200 and an error code, by which clients tell them apart.
 */
import { HttpStatus } from '../../../src/backoffice/core/http/httpVocabulary';
import { Vrx8AccessStatus } from '../../../src/backoffice/json/protocol/vocabulary';
import { QdxError, QdxTvPlaybackType } from '../../../src/backoffice/pellagon/protocol/vocabulary';
import { accessTo } from '../../household/playback';
import { text } from '../../language';
import { Refusal } from '../../server/jsonReply';
import type { Call, CommandHandlers } from '../call';
import { textIn } from '../call';
import { findPurchaseId } from '../purchases';
import { requireMedia } from './onDemand';
import { requireChannel, requireEvent } from './television';

/** Among the numbers by which clients know a refusal, and none that they have words for. */
const NOT_ENTITLED = `${QdxError.CPLDenialRangeStart + 1}`;
const AWAY = text('You can watch at home only, with your own network.', 'אפשר לצפות רק בבית, ברשת הביתית שלך.');

/**
 * The place is checked again at each renewal, so a device that has left home can't prolong a lease
 * it opened there.
 */
const renew = (call: Call) => {
  refuseIfAway(call, QdxError.CPLRenewNetworkRestriction);
  return call.leases.renew(call, textIn(call, 'lease'));
};

/**
 * Has no check of the network: a device that is away can still give its lease back.
 */
const cancel = (call: Call) => {
  call.leases.cancel(call, textIn(call, 'lease'));
  return undefined;
};

export const leaseCommands = {
  tv_play_lease_new(call) {
    const type = call.query.get('type');
    // Live and paused television name a channel. Any other type, even a missing one, has to name
    // an event.
    const isChannel = type === QdxTvPlaybackType.LIVE || type === QdxTvPlaybackType.PLTV;
    const asset = isChannel ? requireChannel(call) : requireEvent(call, 'event');
    refuseIfAway(call, QdxError.CPLNewNetworkRestriction);
    if (accessTo(call, asset).status !== Vrx8AccessStatus.Available) {
      throw new Refusal(HttpStatus.Ok, 'Not subscribed', NOT_ENTITLED);
    }
    return call.leases.open(call, asset.uid);
  },

  vod_play_lease_new(call) {
    const { uid } = requireMedia(call);
    refuseIfAway(call, QdxError.CPLNewNetworkRestriction);
    // An absent "purch" is a bad request, thrown by textIn. If nothing was bought, findPurchaseId
    // has no id to offer, and no text equals that.
    if (textIn(call, 'purch') !== findPurchaseId(uid, call)) {
      throw new Refusal(HttpStatus.Ok, 'Not bought', NOT_ENTITLED);
    }
    return call.leases.open(call, uid);
  },

  tv_play_lease_renew: renew,
  vod_play_lease_renew: renew,
  tv_play_lease_cancel: cancel,
  vod_play_lease_cancel: cancel,

  cancel_device_leases(call) {
    call.leases.cancelAllOf(call);
    return undefined;
  },
} satisfies Partial<CommandHandlers>;

/** In the operator's own words, which viewers are to read. */
function refuseIfAway({ whereabouts, language }: Call, reason: QdxError): void {
  if (whereabouts !== 'home') throw new Refusal(HttpStatus.Ok, AWAY[language], `${reason}`, { isClvMessage: true });
}
