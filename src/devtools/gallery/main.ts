/*
 * Starts the gallery page. It binds the browser platform, prepares storage, loads texts and
 * players and sets the language before it renders Gallery, so the first drawing already has its
 * texts. Later changes of the address set the language again.
 */
import { createElement } from 'react';
import { createRoot } from 'react-dom/client';
import { createMiddleware } from '../../app/createMiddleware';
import { loadAllTexts } from '../../i18n/translationLoader';
import { changeLanguage } from '../../i18n/uiLanguage';
import { asyncStorage } from '../../platform/asyncStorage';
import { createBrowserPlatform } from '../../platform/browser/browserPlatform';
import { bindPlatformServices } from '../../platform/platformServices';
import { loadPlayers } from '../../playback/loadPlayers';
import { registerFonts } from '../../ui/foundation/text/fonts';
import { getAddress, onAddressChange } from './address';
import { Gallery } from './Gallery';
import { groupNames, loadGroup } from './storyIndex';

function followLanguage(): Promise<void> {
  const { dir, language } = getAddress();
  // A language in the address wins over the direction. Without one, 'rtl' gives Hebrew and
  // anything else English.
  const to = language ?? (dir === 'rtl' ? 'he' : 'en');
  return changeLanguage({ to }, { loadTranslationOpts: { onlyLocalResources: true } });
}

// Set before the first await, so it can be reached while the rest still loads.
window.gallery = { groupNames, loadStoryNames: async (group) => Object.keys((await loadGroup(group)).stories) };

bindPlatformServices(createBrowserPlatform());
// Never initialised: components find the built-in settings, and nothing is asked of an operator.
createMiddleware();
await asyncStorage.initialize();
await Promise.all([loadAllTexts(), loadPlayers()]);
await followLanguage();
onAddressChange(followLanguage);

registerFonts();
const container = document.getElementById('root');
if (container) createRoot(container).render(createElement(Gallery));
