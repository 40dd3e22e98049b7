import { Log } from '../../core/log';
import { platformServices } from '../platformServices';

/** Tizen lays a page out in a size of its own, unless the page names the screen's. */
export function configureAppViewport(): void {
  const { width, height } = platformServices.display.getScreenSize();
  const content = `width=${width}, height=${height}, initial-scale=1, shrink-to-fit=no, maximum-scale=1`;
  const viewport = document.getElementById('appViewport');
  if (viewport) viewport.setAttribute('content', content);
  else Log.error('AppViewport', 'configureAppViewport: appViewport not found');
}
