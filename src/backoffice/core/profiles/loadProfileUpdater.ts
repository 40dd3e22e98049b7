import { laterCode } from '../../../core/loadCode';

export const loadProfileUpdater = laterCode(() => import('./ProfileUpdater'));
