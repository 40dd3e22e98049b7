import { Log } from '../core/log';
import { mw } from '../core/mw';

export function closeApplication(): void {
  mw.system.closeApp().catch((error: unknown) => Log.error('App', 'Closing failed', error));
}
