import type { ComponentType } from 'react';
import { loadAllTexts } from '../../i18n/translationLoader';
import { loadPlayers } from '../../playback/loadPlayers';
import type { LazyComponent } from '../kit/zorvanLazy';
import { zorvanLazy } from '../kit/zorvanLazy';
import { ScreenPlaceholder } from './ScreenPlaceholder';

/** A screen that no start shows first. Its texts and the players don't come with the start either. */
export function laterScreen<Props extends object>(load: () => Promise<ComponentType<Props>>): LazyComponent<Props> {
  return zorvanLazy(async () => (await Promise.all([load(), loadAllTexts(), loadPlayers()]))[0], <ScreenPlaceholder />);
}
