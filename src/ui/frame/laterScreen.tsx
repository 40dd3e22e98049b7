import type { ComponentType } from 'react';
import { loadAllTexts } from '../../i18n/translationLoader';
import type { LazyComponent } from '../kit/zorvanLazy';
import { zorvanLazy } from '../kit/zorvanLazy';
import { ScreenPlaceholder } from './ScreenPlaceholder';

/** A screen that no start shows first. Its texts don't come with the start either. */
export function laterScreen<Props extends object>(load: () => Promise<ComponentType<Props>>): LazyComponent<Props> {
  return zorvanLazy(async () => (await Promise.all([load(), loadAllTexts()]))[0], <ScreenPlaceholder />);
}
