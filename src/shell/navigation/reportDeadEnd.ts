import type { NavigationAction } from '@react-navigation/core';
import { Log } from '../../core/log';

const TAG = 'navigation';

/** For a screen that no navigator has. Its parameters may hold PINs and tokens, so the log gets the name alone. */
export function reportDeadEnd({ payload }: Readonly<NavigationAction>): void {
  // Back has no name, and where nothing lies behind a screen it may lead nowhere.
  if (!payload || !('name' in payload)) return;
  Log.error(TAG, 'No navigator has the screen', payload.name);
  import('./tellNotAvailable').then(
    ({ tellNotAvailable }) => tellNotAvailable(),
    (error) => Log.warn(TAG, error),
  );
}
