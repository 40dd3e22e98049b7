import type { PlaybackAsset } from '../../backoffice/core/playback/PlaybackSession';
import { mw } from '../../core/mw';
import { ContentManager } from '../../model/media/mediaTypes';
import { BrelkaDRMSessionManager } from './BrelkaDRMSessionManager';
import type { DRMSessionManager } from './DRMSessionManager';
import { KelvoraDRMSessionManager } from './KelvoraDRMSessionManager';
import { KelvoraVrx8DRMSessionManager } from './KelvoraVrx8DRMSessionManager';
import { NorvikDRMSessionManager } from './NorvikDRMSessionManager';
import { PellagonDRMSessionManager } from './PellagonDRMSessionManager';
import { ToolboxDRMSessionManager } from './ToolboxDRMSessionManager';

/** Of one run of the application. Each manager is kept with its certificates. */
export interface ManagerSlots {
  drmSessionManager?: DRMSessionManager;
  norvikDrmSessionManager?: DRMSessionManager;
  toolboxDrmSessionManager?: DRMSessionManager;
}

export function findManager(slots: ManagerSlots, asset?: PlaybackAsset): DRMSessionManager | undefined {
  switch (asset?.managedBy) {
    case ContentManager.Norvik:
      slots.norvikDrmSessionManager ??= new NorvikDRMSessionManager();
      return slots.norvikDrmSessionManager;
    case ContentManager.Toolbox:
      slots.toolboxDrmSessionManager ??= new ToolboxDRMSessionManager();
      return slots.toolboxDrmSessionManager;
    default:
      slots.drmSessionManager ??= createDefaultManager();
      return slots.drmSessionManager;
  }
}

/** The manager of the operator's own content. */
function createDefaultManager(): DRMSessionManager | undefined {
  const { drm, licencesByTicket } = mw.configuration;
  switch (drm.DRMProxyType) {
    case 'Brelka':
      return new BrelkaDRMSessionManager();
    case 'Kelvora':
      return licencesByTicket ? new KelvoraVrx8DRMSessionManager() : new KelvoraDRMSessionManager();
    case 'Pellagon':
      return new PellagonDRMSessionManager();
    default:
      return undefined;
  }
}
