import { getBareUrl } from '../../core/url';
import type { PlayerRecord } from '../playbackRecords';

/** For logs, listeners and reporters: tickets, tokens and the viewer's details are for the native player alone. */
export function withoutSecrets(record: PlayerRecord): PlayerRecord {
  const { drmHeaders, drmProperties, drmCustomParameters, requestHeaders, youbora, url, ...open } = record;
  return url ? { ...open, url: getBareUrl(url) } : open;
}
