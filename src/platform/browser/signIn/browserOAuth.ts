import { loadCode } from '../../../core/loadCode';
import type { SystemBrowserOAuth } from '../../systemBrowser';

/** Few deployments sign in this way, so the code is fetched when it is first used. */
async function load(): Promise<SystemBrowserOAuth> {
  const code = Promise.all([import('./CodeFlow'), import('./popupWindow')]);
  const [{ CodeFlow }, { popupWindow }] = await loadCode(code);
  return new CodeFlow(popupWindow);
}

export const browserOAuth: SystemBrowserOAuth = {
  authorize: async (options) => (await load()).authorize(options),
  endSession: async (options) => (await load()).endSession(options),
};
