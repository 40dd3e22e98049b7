/*
 * Turns the back office's answer to a ticket request into what the player needs: the stream's
 * address, the ticket with its expiry, and the limits on trick play. An answer without an address
 * is logged and refused.
 */
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { SECOND_MS } from '../../../core/time';
import { readRecord } from '../../../core/wire';
import type { PlaybackAsset } from '../../core/playback/PlaybackSession';

const NO_URL = 'No playable stream url found';

export function playbackAssetFromJson(json: unknown, nowMs: number): PlaybackAsset {
  const wire = readRecord(json, 'ticket');
  const url = wire.optionalText('url');
  // An empty address is refused like a missing one.
  if (!url) {
    // Only the names: the answer holds the ticket for the licence server.
    Log.error('Vrx8SessionMapper', NO_URL, Object.keys(wire.fields));
    throw new MWError(MWErrorType.PlaybackSessionNoAsset, NO_URL);
  }
  // Without this record each limit below is undefined, which is not the same as false.
  const trickPlay = wire.optionalRecord('trickPlay');
  return {
    url,
    ticket: wire.optionalText('ticket'),
    ticketExpiration: getTicketExpiration(wire.optionalNumber('ticketExpiresIn'), nowMs),
    streamId: wire.optionalId('streamId') ?? '',
    isAdvertisement: wire.optionalFlag('adEnabled'),
    transactionType: wire.optionalText('transactionType'),
    playbackLimitations: {
      allowPause: trickPlay?.optionalFlag('allowPause'),
      allowSkipForward: trickPlay?.optionalFlag('allowSkipForward'),
      allowSkipBackward: trickPlay?.optionalFlag('allowSkipBackward'),
      allowFastForward: trickPlay?.optionalFlag('allowFastForward'),
      allowRewind: trickPlay?.optionalFlag('allowRewind'),
    },
  };
}

function getTicketExpiration(lifetimeSeconds: number | undefined, nowMs: number): number | undefined {
  // The lifetime is relative, so it is added to the caller's clock: 60 seconds from nowMs 1000
  // gives 61000. A lifetime of zero or none gives no expiry.
  return lifetimeSeconds ? nowMs + lifetimeSeconds * SECOND_MS : undefined;
}
