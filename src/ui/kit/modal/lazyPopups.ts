import { isMobile } from '../../../platform/flags';
import { zorvanLazy } from '../zorvanLazy';
import { PlainActions } from './PlainActions';

// For what stands on every screen, which mounts them only while they show. Their code comes in the first pause
// (`useLaterCodePreload`), and one that can't be loaded ends in the page that offers a restart.

async function load() {
  const popups = await import('./popups');
  if (isMobile) await popups.LazyPopupSheet.preload();
  return popups;
}

/** For `ActionRow`. */
export const LazyActionButtons = zorvanLazy(async () => (await load()).ActionButtons, PlainActions);

export const LazyMessagePopup = zorvanLazy(async () => (await load()).MessagePopup, null);
export const LazyInfoPopup = zorvanLazy(async () => (await load()).InfoPopup, null);
export const LazyErrorPopup = zorvanLazy(async () => (await load()).ErrorPopup, null);
export const LazyReloadPopup = zorvanLazy(async () => (await load()).ForceAppReloadPopup, null);
