import { loadCode } from '../../../core/loadCode';
import type { SystemBrowserOAuth } from '../../systemBrowser';

/** Few deployments sign in this way, so the code is fetched when there is somebody to sign in. */
const fetchCode = () => Promise.all([import('./CodeFlow'), import('./popupWindow')]);

async function load(): Promise<SystemBrowserOAuth> {
  const [{ CodeFlow }, { popupWindow }] = await loadCode(fetchCode());
  return new CodeFlow(popupWindow);
}

export const browserOAuth: SystemBrowserOAuth = {
  prepare: fetchCode,
  authorize: async (options) => (await load()).authorize(options),
  endSession: async (options) => (await load()).endSession(options),
};
