import { isDesktopBrowser } from '../../../platform/flags';
import { zorvanExtra } from '../../../ui/kit/zorvanExtra';

/** Only a desktop browser plays over its tiles. */
export const LaterTilePreview = isDesktopBrowser
  ? zorvanExtra(async () => (await import('./TilePreview')).TilePreview)
  : undefined;
