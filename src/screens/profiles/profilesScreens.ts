import { AppRoutes } from '../../core/AppRoutes';
import type { PortLoaders } from '../../ui/frame/ports';
import type { ScreenLoaders } from '../../ui/frame/screenTable';

export const profilesScreens = {
  [AppRoutes.CreateProfileWizard]: async () => (await import('./create/CreateProfileWizard')).CreateProfileWizard,
} satisfies ScreenLoaders;

export const profilesPorts = {
  unlock: async () => (await import('./parental/unlockMedia')).unlockMedia,
} satisfies PortLoaders;
