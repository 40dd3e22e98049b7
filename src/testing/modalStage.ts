import type { ReactNode } from 'react';
import { changeLanguage } from '../i18n/uiLanguage';
import { asyncStorage } from '../platform/asyncStorage';
import { NativeActions } from '../ui/kit/input/nativeActions';
import { ZorvanBackHandler } from '../ui/kit/input/ZorvanBackHandler';
import { PortalManager } from '../ui/kit/modal/PortalManager';
import { act, render } from './render';
import { bindServices } from './serviceStage';

export const renderWithModals = (content: ReactNode) => render(content, { wrapper: PortalManager });

export const pressBack = () =>
  act(() => ZorvanBackHandler.onBackAction({ action: NativeActions.Back, isRepeat: false }));

export async function speakEnglish(): Promise<void> {
  bindServices({ language: {} });
  await asyncStorage.initialize();
  await changeLanguage({ to: 'en' }, { loadTranslationOpts: { onlyLocalResources: true } });
}
