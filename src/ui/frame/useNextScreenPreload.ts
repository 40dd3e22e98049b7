import { AppRoutes } from '../../core/AppRoutes';
import { loadErrorNames } from '../../core/errors';
import { Log } from '../../core/log';
import { loadAllTexts } from '../../i18n/translationLoader';
import { loadWithNetwork } from '../../platform/waitForNetwork';
import { preloadIcons } from '../kit/icon/useDrawing';
import { useFirstPause } from '../kit/input/useFirstPause';
import { fetchPort } from './ports';
import { findScreen } from './screenTable';

const PAUSE_MS = 500;

async function preloadAll(): Promise<void> {
  void preloadIcons();
  // Most viewers watch a channel next, and the picture should not wait for the screen around it.
  void findScreen(AppRoutes.Zapper)?.preload();
  void findScreen(AppRoutes.MediaDetail)?.preload();
  for (const code of [fetchPort('play'), loadErrorNames(), loadAllTexts()]) {
    code.catch((error: unknown) => Log.warn('NextScreen', 'A part could not be loaded ahead', error));
  }
}

/** Some browsers never ask again for what they couldn't get once. */
const preload = () => void loadWithNetwork(preloadAll);

/** Lets the next screen show its icons and texts at once, also when the network is gone by then. */
export function useNextScreenPreload(isScreenDrawn: boolean): void {
  useFirstPause(isScreenDrawn, PAUSE_MS, preload);
}
