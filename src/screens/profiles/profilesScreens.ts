import { AppRoutes } from '../../core/AppRoutes';
import { laterScreen } from '../../ui/frame/laterScreen';
import type { PortLoaders } from '../../ui/frame/ports';
import type { ScreenTable } from '../../ui/frame/screenTable';

export const profilesPorts: PortLoaders = {
  unlock: async () => (await import('./parental/unlockMedia')).unlockMedia,
};

export const profilesScreens: ScreenTable = {
  [AppRoutes.CreateProfileWizard]: laterScreen(
    async () => (await import('./create/CreateProfileWizard')).CreateProfileWizard,
  ),
};
