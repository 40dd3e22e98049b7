import { loadCode } from '../../../core/loadCode';

export const loadShop = () => loadCode(import('./shop'));
