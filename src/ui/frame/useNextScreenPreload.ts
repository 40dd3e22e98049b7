import { AppRoutes } from '../../core/AppRoutes';
import { loadErrorNames } from '../../core/errors';
import { Log } from '../../core/log';
import { loadAllTexts } from '../../i18n/translationLoader';
import { preloadIcons } from '../kit/icon/useDrawing';
import { useFirstPause } from '../kit/input/useFirstPause';
import { fetchPort } from './ports';
import { findScreen } from './screenTable';

const PAUSE_MS = 500;

function preload(): void {
  void preloadIcons();
  // Most viewers watch a channel next, and the picture should not wait for the screen around it.
  void findScreen(AppRoutes.Zapper)?.preload();
  void findScreen(AppRoutes.MediaDetail)?.preload();
  fetchPort('play').catch((error) => Log.warn('PlayerLauncher', 'Could not be loaded ahead', error));
  loadErrorNames().catch((error) => Log.warn('MWError', 'The names of errors could not be loaded', error));
  loadAllTexts().catch((error) => Log.warn('i18n', 'The texts of later screens could not be loaded', error));
}

/** Lets the next screen show its icons and texts at once, also when the network is gone by then. */
export function useNextScreenPreload(isScreenDrawn: boolean): void {
  useFirstPause(isScreenDrawn, PAUSE_MS, preload);
}
