import { mw } from '../../core/mw';
import { BrelkaDRMSessionManager } from './BrelkaDRMSessionManager';
import type { DRMSessionManager } from './DRMSessionManager';
import { KelvoraDRMSessionManager } from './KelvoraDRMSessionManager';
import { KelvoraVrx8DRMSessionManager } from './KelvoraVrx8DRMSessionManager';
import { PellagonDRMSessionManager } from './PellagonDRMSessionManager';

export { NorvikDRMSessionManager } from './NorvikDRMSessionManager';
export { ToolboxDRMSessionManager } from './ToolboxDRMSessionManager';

/** The manager of the operator's own content. */
export function createDefaultManager(): DRMSessionManager | undefined {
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
