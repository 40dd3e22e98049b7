import { AppRoutes } from '../../core/AppRoutes';
import { laterScreen } from '../../ui/frame/laterScreen';
import type { PortLoaders } from '../../ui/frame/ports';
import type { ScreenTable } from '../../ui/frame/screenTable';

export const libraryScreens: ScreenTable = {
  [AppRoutes.Pvr]: laterScreen(async () => (await import('./Library')).Library),
  [AppRoutes.ContinueWatching]: laterScreen(
    async () => (await import('./lists/ContinueWatchingScreen')).ContinueWatchingScreen,
  ),
  [AppRoutes.WatchList]: laterScreen(async () => (await import('./lists/WatchListScreen')).WatchListScreen),
  [AppRoutes.RecordingsFolder]: laterScreen(async () => (await import('./folder/RecordingsFolder')).RecordingsFolder),
};

const loadRecording = () => import('./recording/record');

export const libraryPorts: PortLoaders = {
  record: async () => (await loadRecording()).record,
  recordAtOnce: async () => (await loadRecording()).recordAtOnce,
  removeRecording: async () => (await loadRecording()).removeRecording,
};
