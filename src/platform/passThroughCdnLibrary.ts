import type { CdnLibrary } from './cdnLibrary';

/** For a platform without such a library: a stream plays from its own address, and no cache is ever found. */
export const passThroughCdnLibrary: CdnLibrary = {
  init() {},
  setUUID() {},
  setLogLevel() {},
  registerNanoCDNReceiver: (receiver) => receiver.onNanoCDNNotFound('This platform has no delivery library'),
  createStreamingSession: () => ({
    attachPlayer() {},
    getURL: async (url) => ({ url }),
    stopStreamingSession() {},
  }),
};
