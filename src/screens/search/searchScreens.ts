import { AppRoutes } from '../../core/AppRoutes';
import { isBigScreen } from '../../platform/flags';
import { laterScreen } from '../../ui/frame/laterScreen';
import type { ScreenTable } from '../../ui/frame/screenTable';

export const searchScreens: ScreenTable = {
  [AppRoutes.Search]: isBigScreen
    ? laterScreen(async () => (await import('./SearchScreenGrosso')).SearchScreenGrosso)
    : laterScreen(async () => (await import('./SearchScreenPiccolo')).SearchScreenPiccolo),
  [AppRoutes.SearchResultFull]: laterScreen(
    async () => (await import('./SearchFullResultsScreen')).SearchFullResultsScreen,
  ),
};
