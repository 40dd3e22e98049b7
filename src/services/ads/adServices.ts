import { notSupported } from '../../core/errors';
import type { Content } from '../../model/media/Content';
import type { MediaObject } from '../../model/media/MediaObject';

export type AdHeaders = Readonly<Record<string, string>>;

/** What an advertising platform wants the ad server to know of a playback. A playback goes on when it rejects. */
export interface AdService {
  getAdHeaders(content: Content, media: MediaObject): Promise<AdHeaders>;
}

export class DisabledAdService implements AdService {
  async getAdHeaders(): Promise<AdHeaders> {
    return {};
  }
}

export interface AmazonAdIds {
  readonly notExceeding30min: string;
  readonly notExceeding60min: string;
  readonly exceeding60min: string;
}

/** Its headers come from a native module of Fire TV, which this build does not have. */
export class AmazonAdService implements AdService {
  constructor(
    readonly adIds: AmazonAdIds,
    readonly findChannelName: (channelId: string) => string | undefined,
  ) {}

  async getAdHeaders(): Promise<AdHeaders> {
    throw notSupported('Asking for Amazon ads');
  }
}
