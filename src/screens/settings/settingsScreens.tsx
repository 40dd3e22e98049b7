import { AppRoutes } from '../../core/AppRoutes';
import { laterScreen } from '../../ui/frame/laterScreen';
import type { ScreenTable } from '../../ui/frame/screenTable';

export const settingsScreens: ScreenTable = {
  [AppRoutes.Settings]: laterScreen(async () => (await import('./SettingsScreen')).SettingsScreen),
};
