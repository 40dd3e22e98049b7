import { loadCode } from '../../../core/loadCode';

export const loadShop = () => loadCode(import('./shop'));

/** All of the shop that a start may ask for. */
export const loadUserSubscriptions = () => loadCode(import('./userSubscriptions'));
