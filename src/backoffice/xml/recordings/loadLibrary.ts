import { laterCode } from '../../../core/loadCode';

export const loadLibrary = laterCode(() => import('./RecordingLibrary'));

export const loadActions = laterCode(() => import('./RecordingActions'));
