import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { SECOND_MS } from '../../../core/time';
import { readRecord } from '../../../core/wire';
import type { PlaybackAsset } from '../../core/PlaybackSession';

export function playbackAssetFromJson(json: unknown, nowMs: number): PlaybackAsset {
  const wire = readRecord(json, 'ticket');
  const url = wire.optionalText('url');
  if (!url) throw new MWError(MWErrorType.PlaybackSessionNoAsset, 'No playable stream url found');
  const lifetimeSeconds = wire.optionalNumber('ticketExpiresIn');
  const trickPlay = wire.optionalRecord('trickPlay');
  return {
    url,
    ticket: wire.optionalText('ticket'),
    ticketExpiration: lifetimeSeconds ? nowMs + lifetimeSeconds * SECOND_MS : undefined,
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
