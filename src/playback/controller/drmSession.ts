import type { PlaybackAsset } from '../../backoffice/core/PlaybackSession';
import { isErrorOfType } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import type { DrmRecord } from '../../platform/nativePlayer';
import type { DRMSessionManager, DRMSessionRequest } from '../drm/DRMSessionManager';
import { drmFactory } from '../drm/drmFactory';

export interface OpenedDrm {
  readonly manager?: DRMSessionManager;
  /** Absent for a clear stream. */
  readonly record?: DrmRecord;
}

export async function openDrmSession(asset: PlaybackAsset, request: DRMSessionRequest): Promise<OpenedDrm> {
  const manager = await drmFactory.createDRMSessionManager(asset);
  if (!manager) return {};
  await manager.initialize(asset);
  try {
    return { manager, record: await manager.createSession(request) };
  } catch (error) {
    if (!isErrorOfType(error, MWErrorType.DRMNotRequired)) throw error;
    Log.debug('PlaybackController', 'DRM not required');
    return { manager };
  }
}
