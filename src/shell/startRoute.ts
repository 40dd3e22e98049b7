import { isNotSupportedError } from '../core/errors';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import { linkGate } from './linking/LinkGate';

/** The system may have opened the application for one of its screens. Never rejects. */
export async function openStartRoute(): Promise<void> {
  try {
    const route = await mw.system.getStartRouteName();
    if (!route) return;
    Log.info('App', 'Start route set to', route);
    linkGate.openRoute({ route, params: {} });
  } catch (error) {
    if (!isNotSupportedError(error)) Log.error('App', 'Error navigating to start route', error);
  }
}
