import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { Vrx8AccessStatus, Vrx8AssetType, Vrx8TicketRefusal } from '../../src/backoffice/json/protocol/vocabulary';
import type { Asset } from '../catalogue/assets';
import { accessTo, formatOf, subjectOf, TRICK_PLAY } from '../household/playback';
import { Refusal } from '../server/jsonReply';
import { jsonBodyOf, requireText, requireTexts } from '../server/request';
import type { StreamSubject } from '../streams/streamSource';
import { hasAds, streamUrl } from '../streams/streamSource';
import type { BackOfficeHandlers, Call } from './call';
import { refuseIfAway, requireAsset } from './call';

const LIVE_STATUS_INTERVAL_S = 60;
const TICKET_LIFETIME_S = 4 * 3600;

export const playbackHandlers = {
  getAssetAccess(call, { assetId }) {
    const asset = requireAsset(call, assetId);
    const { status, untilMs } = accessTo(call, asset);
    return {
      status,
      availableTo: untilMs && new Date(untilMs).toISOString(),
      downloadable: asset.type === Vrx8AssetType.Movie || asset.type === Vrx8AssetType.Episode,
    };
  },

  createPlaybackSession(call) {
    const asset = requireAsset(call, requireText(jsonBodyOf(call.request).assetId, 'assetId'));
    refuseIfAway(call);
    if (accessTo(call, asset).status !== Vrx8AccessStatus.Available)
      throw new Refusal(HttpStatus.Forbidden, 'Not subscribed', Vrx8TicketRefusal.NotEntitled);
    const subject = requireSubject(asset, call.nowMs);

    const streamId = call.household.issueStreamId(asset.uid);
    return {
      url: streamUrl(call.view.origin, subject, formatOf(asset)),
      streamId,
      ticket: call.keyring.issueTicket({
        assetId: asset.uid,
        streamId,
        expiresMs: call.nowMs + TICKET_LIFETIME_S * 1000,
      }),
      ticketExpiresIn: String(TICKET_LIFETIME_S),
      adEnabled: hasAds(subject),
      trickPlay: TRICK_PLAY,
    };
  },

  getLiveEventsStatuses({ request, catalogue, nowMs }) {
    const events = requireTexts(jsonBodyOf(request).ids, 'ids').flatMap((uid) => {
      const asset = catalogue.find(uid);
      if (asset?.type !== Vrx8AssetType.LiveEvent) return [];
      return { uid, isLive: asset.startMs <= nowMs && nowMs < asset.endMs };
    });
    return { events, interval: LIVE_STATUS_INTERVAL_S };
  },

  geoLocationPlaybackCheck(call, { assetId }) {
    requireAsset(call, assetId);
    refuseIfAway(call);
  },

  sendConcurrencyControl: (call, { streamId }) => countStream(call, streamId),

  keepAlivePlaybackSession: (call, { streamId }) => countStream(call, streamId),

  deletePlaybackSession({ household }, { streamId }) {
    household.endStream(streamId);
  },
} satisfies Partial<BackOfficeHandlers>;

function requireSubject(asset: Asset, nowMs: number): StreamSubject {
  const subject = subjectOf(asset, nowMs);
  if (subject) return subject;
  if (asset.type === Vrx8AssetType.EpgEvent) {
    throw new Refusal(HttpStatus.Forbidden, 'No catch-up', Vrx8TicketRefusal.TstvOperationUnavailable);
  }
  throw new Refusal(HttpStatus.BadRequest, 'Only the episodes of a series can be played');
}

function countStream({ household, nowMs }: Call, streamId: string): void {
  if (!household.hasIssued(streamId)) throw new Refusal(HttpStatus.NotFound, 'No ticket was issued for this stream');
  if (!household.countStream(streamId, nowMs)) throw new Refusal(HttpStatus.Forbidden, 'Too many streams');
}
