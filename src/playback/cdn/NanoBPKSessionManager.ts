import { Log } from '../../core/log';
import { BPKSessionManager } from './BPKSessionManager';
import type { CDNSession } from './CDNSession';
import { NanoCDNHandler } from './NanoCDNHandler';

const TAG = 'NanoBPKSessionManager';

let discovery: NanoCDNHandler | undefined;

/** Lets the library look for a cache in the home network before it is asked for an address. */
export class NanoBPKSessionManager extends BPKSessionManager {
  /** Only the first call of a run counts. */
  static override init(nanoCDNHost = '', domainNames = '*'): void {
    if (discovery) return;
    discovery = new NanoCDNHandler();
    BPKSessionManager.library.registerNanoCDNReceiver(discovery.nanoCDNReceiver);
    BPKSessionManager.initSmartLib(nanoCDNHost, domainNames);
  }

  override async createSession(url: string): Promise<CDNSession> {
    Log.info(TAG, 'createSession: Waiting for NanoCDN discovery...');
    if (!(await discovery?.isAnswered)) {
      Log.warn(TAG, 'createSession: Timeout waiting for nanoCDN discovery, proceeding without nanoCDN');
    }
    Log.info(TAG, 'createSession: NanoCDN discovery complete');
    return super.createSession(url);
  }
}
