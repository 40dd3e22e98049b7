import { laterCode } from '../../../core/loadCode';

/** What a page of details and its rows ask for. */
export const loadDiscovery = laterCode(() => import('./discovery'));
