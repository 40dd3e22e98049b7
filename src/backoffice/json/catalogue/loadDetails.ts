import { laterCode } from '../../../core/loadCode';

/** What is read of a single title, programme or match. No row needs it, and each press on one of its tiles does. */
export const loadDetails = laterCode(() => import('./details'));
