import type { NavigationAction } from '@react-navigation/core';
import { Log } from '../../core/log';
import { t } from '../../i18n/i18n';
import { loadAllTexts } from '../../i18n/translationLoader';
import { IconType } from '../../ui/kit/icon/IconType';

const TAG = 'navigation';

/** For a screen that no navigator has. Its parameters may hold PINs and tokens, so the log gets the name alone. */
export function reportDeadEnd({ payload }: Readonly<NavigationAction>): void {
  // Back has no name, and where nothing lies behind a screen it may lead nowhere.
  if (!payload || !('name' in payload)) return;
  Log.error(TAG, 'No navigator has the screen', payload.name);
  void tellViewer().catch((error: unknown) => Log.warn(TAG, 'The viewer was not told', error));
}

async function tellViewer(): Promise<void> {
  const [{ showToast }] = await Promise.all([import('../../ui/kit/modal/showToast'), loadAllTexts()]);
  showToast({ icon: IconType.WarningCircle, message: t('notAvailable.title') });
}
