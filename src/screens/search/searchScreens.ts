import { AppRoutes } from '../../core/AppRoutes';
import { isBigScreen } from '../../platform/flags';
import type { ScreenLoaders } from '../../ui/frame/screenTable';

export const searchScreens = {
  [AppRoutes.Search]: isBigScreen
    ? async () => (await import('./SearchScreenGrosso')).SearchScreenGrosso
    : async () => (await import('./SearchScreenPiccolo')).SearchScreenPiccolo,
  [AppRoutes.SearchResultFull]: async () => (await import('./SearchFullResultsScreen')).SearchFullResultsScreen,
} satisfies ScreenLoaders;
