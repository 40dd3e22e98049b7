import { Log } from '../core/log';
import { initLastLanguage } from '../i18n/uiLanguage';
import { asyncStorage } from '../platform/asyncStorage';
import { populateDeviceInfo } from '../platform/deviceInfo';
import { appVersion } from '../platform/environment';
import type { PlatformServices } from '../platform/platformServices';
import { bindPlatformServices } from '../platform/platformServices';
import { builtInSelection } from './config/builtInLayers';
import { prefetchOutsideLayers } from './config/outsideLayers';
import { createMiddleware } from './createMiddleware';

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
    Log.error('bootstrap', 'fail:', error);
    onFailure();
  }
}

async function prepareMiddleware(createPlatform: () => PlatformServices): Promise<void> {
  bindPlatformServices(createPlatform());
  createMiddleware();
  prefetchOutsideLayers(builtInSelection);
  await asyncStorage.initialize();
  await Promise.all([initLastLanguage(), populateDeviceInfo()]);
}
