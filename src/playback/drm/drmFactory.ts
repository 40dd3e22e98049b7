import type { PlaybackAsset } from '../../backoffice/core/PlaybackSession';
import { loadCode } from '../../core/loadCode';
import { Log } from '../../core/log';
import { ContentManager } from '../../model/media/mediaTypes';
import { hasFairPlay } from '../../platform/flags';
import type { DRMSessionManager } from './DRMSessionManager';

interface Slots {
  readonly isInitialized: boolean;
  drmSessionManager?: DRMSessionManager;
  norvikDrmSessionManager?: DRMSessionManager;
  toolboxDrmSessionManager?: DRMSessionManager;
}

/** Chooses who gets the licences of a stream. The start calls it, so the managers' code is loaded on first need. */
class DRMFactory {
  private slots: Slots = { isInitialized: false };

  /** Drops the managers and their certificates. It waits for nothing: a playback asks for its certificate itself. */
  async initialize(): Promise<void> {
    this.slots = { isInitialized: true };
    if (hasFairPlay) this.warmUp();
  }

  uninitialize(): void {
    this.slots = { isInitialized: false };
  }

  /** Fetches now what the first playback would have to wait for. */
  warmUp(): void {
    this.createDRMSessionManager()
      .then((manager) => manager?.initialize())
      .catch((error: unknown) => Log.warn('DRMFactory', 'Could not prepare the session manager', error));
  }

  /** Without a manager the asset plays without DRM data. */
  async createDRMSessionManager(asset?: PlaybackAsset): Promise<DRMSessionManager | undefined> {
    const { slots } = this;
    if (asset?.managedBy === ContentManager.Norvik) {
      const { NorvikDRMSessionManager } = await loadManagers();
      slots.norvikDrmSessionManager ??= new NorvikDRMSessionManager();
      return slots.norvikDrmSessionManager;
    }
    if (asset?.managedBy === ContentManager.Toolbox) {
      const { ToolboxDRMSessionManager } = await loadManagers();
      slots.toolboxDrmSessionManager ??= new ToolboxDRMSessionManager();
      return slots.toolboxDrmSessionManager;
    }
    if (slots.isInitialized && !slots.drmSessionManager) {
      const { createDefaultManager } = await loadManagers();
      slots.drmSessionManager ??= createDefaultManager();
    }
    return slots.drmSessionManager;
  }
}

const loadManagers = () => loadCode(import('./sessionManagers'));

export const drmFactory = new DRMFactory();
