import { AppRoutes } from '../../core/AppRoutes';
import type { PortLoaders } from '../../ui/frame/ports';
import type { ScreenLoaders } from '../../ui/frame/screenTable';

export const libraryScreens = {
  [AppRoutes.Pvr]: async () => (await import('./Library')).Library,
  [AppRoutes.ContinueWatching]: async () => (await import('./lists/ContinueWatchingScreen')).ContinueWatchingScreen,
  [AppRoutes.WatchList]: async () => (await import('./lists/WatchListScreen')).WatchListScreen,
  [AppRoutes.RecordingsFolder]: async () => (await import('./folder/RecordingsFolder')).RecordingsFolder,
} satisfies ScreenLoaders;

const loadRecording = () => import('./recording/record');

export const libraryPorts = {
  record: async () => (await loadRecording()).record,
  removeRecording: async () => (await loadRecording()).removeRecording,
  mayTakeAway: async () => (await import('./mayTakeAway')).mayTakeAway,
} satisfies PortLoaders;
