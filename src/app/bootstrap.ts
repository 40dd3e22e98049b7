import { lastAnswers } from '../backoffice/core/lastAnswers';
import { Log } from '../core/log';
import { initLastLanguage } from '../i18n/uiLanguage';
import { asyncStorage } from '../platform/asyncStorage';
import { populateDeviceInfo } from '../platform/deviceInfo';
import { appVersion } from '../platform/environment';
import type { PlatformServices } from '../platform/platformServices';
import { bindPlatformServices, platformServices } from '../platform/platformServices';
import { developerMode } from '../services/developer/developerMode';
import { registerHeadlessTasks } from '../services/system/keepAliveTask';
import { builtInSelection } from './config/builtInLayers';
import { prefetchOutsideLayers } from './config/outsideLayers';
import { createMiddleware } from './createMiddleware';
import { prepareEngine } from './prepareEngine';

const TAG = 'bootstrap';

export interface BootstrapOptions {
  createPlatform(): PlatformServices;
  /** Loads the code of the interface. */
  loadInterface(): Promise<{ runApplication(): void }>;
  /** Nothing is mounted then, so the entry must tell the viewer by its own means. */
  onFailure(): void;
}

/** Prepares what the first screen needs while that screen's code loads, and mounts it. Never rejects. */
export async function bootstrap({ createPlatform, loadInterface, onFailure }: BootstrapOptions): Promise<void> {
  // Past the log's level: every report of a fault should say which version had it.
  console.log('(bootstrap)', 'app version:', appVersion);
  try {
    const [{ runApplication }] = await Promise.all([loadInterface(), prepareMiddleware(createPlatform)]);
    runApplication();
  } catch (error) {
    Log.error(TAG, 'fail:', error);
    onFailure();
  }
}

async function prepareMiddleware(createPlatform: () => PlatformServices): Promise<void> {
  bindPlatformServices(createPlatform());
  prepareEngine();
  createMiddleware();
  prefetchOutsideLayers(builtInSelection);
  await asyncStorage.initialize();
  await clearCacheIfAsked().catch((error) => Log.error(TAG, 'Error initializing async storage:', error));
  await lastAnswers.open();
  await developerMode.init();
  await Promise.all([initLastLanguage(), populateDeviceInfo()]);
  registerHeadlessTasks();
}

/** By a switch in the system settings of Apple devices. It stays on, so a restart in place must not heed it. */
async function clearCacheIfAsked(): Promise<void> {
  const { appSettings, lifecycle } = platformServices;
  if (!appSettings) return;
  const [isAsked, { reloaded }] = await Promise.all([
    appSettings.shouldClearCacheOnStart(),
    lifecycle.getReloadState(),
  ]);
  if (!isAsked || reloaded) return;
  Log.warn(TAG, '"Clear cache on start" toggle selected in system settings. Clearing cache...');
  await asyncStorage.clear();
}
