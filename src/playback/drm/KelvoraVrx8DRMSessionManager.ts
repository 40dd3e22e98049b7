import { boProxy } from '../../backoffice/core/boProxy';
import { MWError, notSupported } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { MediaType } from '../../model/media/mediaTypes';
import type { DrmRecord } from '../../platform/nativePlayer';
import type { DRMSessionRequest } from './DRMSessionManager';
import { KelvoraDRMSessionManager } from './KelvoraDRMSessionManager';
import type { LicenceParameters } from './licenceUrls';

const SERVED_TYPES = [
  MediaType.Audio,
  MediaType.Event,
  MediaType.Recording,
  MediaType.Title,
  MediaType.Sport,
  MediaType.Preview,
  MediaType.Reel,
  MediaType.Channel,
  MediaType.LiveEvent,
];

/** With the JSON back office a licence is given for the ticket that came with the stream's address. */
export class KelvoraVrx8DRMSessionManager extends KelvoraDRMSessionManager {
  constructor() {
    super('KelvoraVrx8DRMSessionManager');
  }

  override async renewSession(request: DRMSessionRequest): Promise<DrmRecord> {
    Log.debug(this.tag, 'renewSession');
    const session = await boProxy.playbackSessionManager.renewPlaybackSession(request);
    Log.debug(this.tag, 'renewSession: renew playback session');
    return this.createSession({ ...request, session }).finally(() => session.refresh());
  }

  protected override getParams({ media, session }: DRMSessionRequest): LicenceParameters {
    if (!SERVED_TYPES.includes(media.getType())) throw notSupported(`A licence for media of type ${media.getType()}`);
    const { ticket, streamId } = session.assets[session.getCurrentAssetNumber()] ?? {};
    if (!ticket) {
      Log.debug(this.tag, 'Failed to prepare drm properties: no ticket');
      throw new MWError(MWErrorType.DRMNotRequired);
    }
    if (!streamId) {
      Log.error(this.tag, 'Failed to prepare drm properties: no Id');
      throw notSupported('A licence for a stream without an id');
    }
    return { streamId, drmTicket: ticket };
  }
}
