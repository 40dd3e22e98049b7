import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { Vrx8AccessStatus, Vrx8AssetType, Vrx8TicketRefusal } from '../../src/backoffice/transport/protocol/vocabulary';
import type { Asset, GuideEvent } from '../catalogue/assets';
import { MINUTE_MS } from '../catalogue/time';
import { Refusal } from '../server/jsonReply';
import { jsonBodyOf, requireText, requireTexts } from '../server/request';
import type { StreamFormat, StreamSubject } from '../streams/streamSource';
import { hasAds, streamUrl } from '../streams/streamSource';
import type { BackOfficeHandlers, Call } from './call';
import { refuseIfAway, requireAsset } from './call';

/** Generous, since a page that is reloaded leaves its stream counted for a while. */
export const MOST_STREAMS = 20;
/** Two missed keep-alives, and a little. */
const STREAM_LAPSE_MS = 7 * MINUTE_MS;
const LIVE_STATUS_INTERVAL_S = 60;
const TICKET_LIFETIME_S = 4 * 3600;

/** The stream of a programme that has ended runs on into the next, as broadcasts don't keep to the guide. */
const OVERRUN_S = 10;

const TRICK_PLAY = {
  allowPause: true,
  allowSkipForward: true,
  allowSkipBackward: true,
  allowFastForward: true,
  allowRewind: true,
};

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
    const subject = subjectOf(asset, call.nowMs);

    const streamId = call.household.issueStreamId();
    return {
      url: streamUrl(call.view.origin, subject, formatOf(asset)),
      streamId,
      ticket: call.keyring.issueTicket({
        assetId: asset.uid,
        streamId,
        expiresMs: call.nowMs + TICKET_LIFETIME_S * 1000,
      }),
      ticketExpiresIn: TICKET_LIFETIME_S,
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
    household.streams.delete(streamId);
  },
} satisfies Partial<BackOfficeHandlers>;

function countStream({ household, nowMs }: Call, streamId: string): void {
  if (!household.hasIssued(streamId)) throw new Refusal(HttpStatus.NotFound, 'No ticket was issued for this stream');
  const { streams } = household;
  for (const [id, heardOfMs] of streams) if (nowMs - heardOfMs > STREAM_LAPSE_MS) streams.delete(id);
  if (!streams.has(streamId) && streams.size >= (household.account.limits?.streams ?? MOST_STREAMS)) {
    throw new Refusal(HttpStatus.Forbidden, 'Too many streams');
  }
  streams.set(streamId, nowMs);
}

function accessTo(call: Call, asset: Asset): { status: Vrx8AccessStatus; untilMs?: number } {
  const { shop, household, nowMs } = call;
  if (shop.getOffers(asset.uid).length > 0) return shop.getAccess(household, asset.uid, nowMs);
  return { status: isSubscribed(asset) ? Vrx8AccessStatus.Available : Vrx8AccessStatus.Unavailable };
}

function isSubscribed(asset: Asset): boolean {
  if (asset.type === Vrx8AssetType.EpgEvent) return asset.channel.isSubscribed;
  return asset.type !== Vrx8AssetType.EpgStation || asset.isSubscribed;
}

function subjectOf(asset: Asset, nowMs: number): StreamSubject {
  const id = asset.uid;
  switch (asset.type) {
    case Vrx8AssetType.EpgStation:
      return { kind: 'live', id, isRadio: asset.kind === 'radio', isProtected: asset.isProtected };
    case Vrx8AssetType.LiveEvent:
      return { kind: 'live', id, isRadio: false };
    case Vrx8AssetType.EpgEvent:
      return catchUpOf(asset, nowMs);
    case Vrx8AssetType.Movie:
      return { kind: 'onDemand', id, durationS: asset.durationS, isProtected: asset.isProtected, hasAds: asset.hasAds };
    case Vrx8AssetType.Series:
    case Vrx8AssetType.Season:
      throw new Refusal(HttpStatus.BadRequest, 'Only the episodes of a series can be played');
    default:
      return { kind: 'onDemand', id, durationS: asset.durationS };
  }
}

function catchUpOf({ uid: id, startMs, endMs, catchUpEndMs = 0, channel }: GuideEvent, nowMs: number): StreamSubject {
  if (nowMs < startMs || nowMs >= catchUpEndMs) {
    throw new Refusal(HttpStatus.Forbidden, 'No catch-up', Vrx8TicketRefusal.TstvOperationUnavailable);
  }
  const { isProtected } = channel;
  if (nowMs < endMs) return { kind: 'rolling', id, startS: startMs / 1000, isProtected };
  return { kind: 'onDemand', id, durationS: (endMs - startMs) / 1000 + OVERRUN_S, isProtected };
}

function formatOf(asset: Asset): StreamFormat {
  if (asset.type === Vrx8AssetType.EpgEvent) return asset.channel.format;
  if (asset.type === Vrx8AssetType.EpgStation) return asset.format;
  return asset.type === Vrx8AssetType.Movie ? 'dash' : 'hls';
}
