import { laterCode } from '../../../core/loadCode';

export const loadShop = laterCode(() => import('./shop'));
