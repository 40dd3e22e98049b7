import { AppRoutes } from '../../core/AppRoutes';
import { laterScreen } from '../../ui/frame/laterScreen';
import type { ScreenTable } from '../../ui/frame/screenTable';

const EpgScreen = laterScreen(async () => (await import('./loadEpgScreen')).loadEpgScreen());

export const guideScreens: ScreenTable = { [AppRoutes.Epg]: EpgScreen };
