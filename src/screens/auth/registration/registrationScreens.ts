import { AppRoutes } from '../../../core/AppRoutes';
import { laterScreen } from '../../../ui/frame/laterScreen';
import type { ScreenTable } from '../../../ui/frame/screenTable';

/** For viewers who have no account, or can't get into theirs. */
export const registrationScreens: ScreenTable = {
  [AppRoutes.Registration]: laterScreen(async () => (await import('./RegistrationScreen')).RegistrationScreen),
};
