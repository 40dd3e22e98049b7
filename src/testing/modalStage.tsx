import type { ReactNode } from 'react';
import { changeLanguage } from '../i18n/uiLanguage';
import { asyncStorage } from '../platform/asyncStorage';
import { NativeActions } from '../ui/kit/input/nativeActions';
import { ZorvanBackHandler } from '../ui/kit/input/ZorvanBackHandler';
import { PortalManager } from '../ui/kit/modal/PortalManager';
import { NavigationStage } from './NavigationStage';
import { act, render } from './render';
import { bindServices } from './serviceStage';

/** A screen can also be given the parameters of its route. It can open no other one. */
export const renderWithModals = (content: ReactNode, params?: object) =>
  render(content, {
    wrapper: ({ children }) => (
      <NavigationStage params={params}>
        <PortalManager>{children}</PortalManager>
      </NavigationStage>
    ),
  });

export const pressBack = () =>
  act(() => ZorvanBackHandler.onBackAction({ action: NativeActions.Back, isRepeat: false }));

export async function speakEnglish(): Promise<void> {
  bindServices({ language: {} });
  await asyncStorage.initialize();
  await changeLanguage({ to: 'en' }, { loadTranslationOpts: { onlyLocalResources: true } });
}
