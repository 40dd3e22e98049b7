import { RequestHeadersKeys } from '../../backoffice/core/http/httpVocabulary';
import { encodeObject } from '../../core/base64';
import { mw } from '../../core/mw';
import { isEvent, isRecording, isTitle } from '../../model/media/guards';
import { TitleType } from '../../model/media/mediaTypes';
import type { DRMSessionRequest } from './DRMSessionManager';
import type { Headers } from './fairPlayCertificate';
import { KelvoraDRMSessionManager } from './KelvoraDRMSessionManager';
import type { LicenceParameters } from './licenceUrls';

/** For an operator's own licence proxy, where whatever was broadcast has the key of its channel. */
export class BrelkaDRMSessionManager extends KelvoraDRMSessionManager {
  constructor() {
    super('BrelkaDRMSessionManager');
  }

  protected override async createDrmHeaders(request: DRMSessionRequest): Promise<Headers> {
    const customData = { ...this.getClientAttributes(request), merchant: mw.configuration.drm.MerchantId };
    return { [RequestHeadersKeys.CustomData]: encodeObject(customData) };
  }

  protected override getParams(request: DRMSessionRequest): LicenceParameters {
    return { specConform: true, assetId: getAssetId(request) || this.getStreamId(request) };
  }
}

function getAssetId({ media, playable }: DRMSessionRequest): string | undefined {
  if (isEvent(media) || isRecording(media)) return media.channelId;
  if (!isTitle(media) || media.type !== TitleType.EPG) return undefined;
  return media.events.find(({ tstvContents }) => tstvContents?.some(({ id }) => id === playable.getId()))?.channelId;
}
