import { HttpStatus } from '../../src/backoffice/core/wire/http';
import { Vrx8AccessStatus, Vrx8AssetType, Vrx8TicketRefusal } from '../../src/backoffice/core/wire/vocabulary';
import type { Asset } from '../catalogue/assets';
import { MINUTE_MS } from '../catalogue/time';
import { Refusal } from '../server/jsonReply';
import { jsonBodyOf, requireText } from '../server/request';
import type { StreamFormat, StreamSubject } from '../streams/streamSource';
import { streamUrl } from '../streams/streamSource';
import type { BackOfficeHandlers, Call } from './call';
import { requireAsset } from './call';

/** Generous, since a page that is reloaded leaves its stream counted for a while. */
export const MOST_STREAMS = 20;
/** Two missed keep-alives, and a little. */
const STREAM_LAPSE_MS = 7 * MINUTE_MS;
const TICKET_LIFETIME_S = 4 * 3600;

const TRICK_PLAY = {
  allowPause: true,
  allowSkipForward: true,
  allowSkipBackward: true,
  allowFastForward: true,
  allowRewind: true,
};

export const playbackHandlers = {
  getAssetAccess: (call, { assetId }) => ({
    status: isEntitled(requireAsset(call, assetId)) ? Vrx8AccessStatus.Available : Vrx8AccessStatus.Unavailable,
    downloadable: false,
  }),

  createPlaybackSession(call) {
    const asset = requireAsset(call, requireText(jsonBodyOf(call.request).assetId, 'assetId'));
    if (!isEntitled(asset)) throw new Refusal(HttpStatus.Forbidden, 'Not subscribed', Vrx8TicketRefusal.NotEntitled);
    const url = streamUrl(call.view.origin, subjectOf(asset, call.nowMs), formatOf(asset));

    const streamId = call.household.issueStreamId();
    return {
      url,
      streamId,
      ticket: `ticket-${streamId}`,
      ticketExpiresIn: TICKET_LIFETIME_S,
      adEnabled: false,
      trickPlay: TRICK_PLAY,
    };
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
  if (!streams.has(streamId) && streams.size >= MOST_STREAMS) {
    throw new Refusal(HttpStatus.Forbidden, 'Too many streams');
  }
  streams.set(streamId, nowMs);
}

function isEntitled(asset: Asset): boolean {
  if (asset.type === Vrx8AssetType.EpgEvent) return asset.channel.isSubscribed;
  return asset.type !== Vrx8AssetType.EpgStation || asset.isSubscribed;
}

function subjectOf(asset: Asset, nowMs: number): StreamSubject {
  const id = asset.uid;
  switch (asset.type) {
    case Vrx8AssetType.EpgStation:
      return { kind: 'live', id, isRadio: asset.kind === 'radio' };
    case Vrx8AssetType.LiveEvent:
      return { kind: 'live', id, isRadio: false };
    case Vrx8AssetType.EpgEvent:
      if (nowMs < asset.startMs || nowMs >= (asset.catchUpEndMs ?? 0)) {
        throw new Refusal(HttpStatus.Forbidden, 'No catch-up', Vrx8TicketRefusal.TstvOperationUnavailable);
      }
      return { kind: 'onDemand', id, durationS: (asset.endMs - asset.startMs) / 1000 };
    case Vrx8AssetType.Series:
    case Vrx8AssetType.Season:
      throw new Refusal(HttpStatus.BadRequest, 'Only the episodes of a series can be played');
    default:
      return { kind: 'onDemand', id, durationS: asset.durationS };
  }
}

function formatOf(asset: Asset): StreamFormat {
  if (asset.type === Vrx8AssetType.EpgEvent) return asset.channel.format;
  if (asset.type === Vrx8AssetType.EpgStation) return asset.format;
  return asset.type === Vrx8AssetType.Movie ? 'dash' : 'hls';
}
