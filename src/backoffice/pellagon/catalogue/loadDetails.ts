import { laterCode } from '../../../core/loadCode';

/** What a page of details and its rows ask for. */
export const loadDetails = laterCode(() => import('./all'));
