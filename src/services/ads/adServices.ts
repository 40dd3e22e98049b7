import { loadCode } from '../../core/loadCode';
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

/** Its headers come from a library of Fire TV. */
export class AmazonAdService implements AdService {
  constructor(
    private readonly adIds: AmazonAdIds,
    private readonly findChannelName: (channelId: string) => string | undefined,
  ) {}

  async getAdHeaders(content: Content, media: MediaObject): Promise<AdHeaders> {
    const { fetchAmazonParameters } = await loadCode(import('./fetchAmazonParameters'));
    return { aps_params: await fetchAmazonParameters(content, media, this.adIds, this.findChannelName) };
  }
}
