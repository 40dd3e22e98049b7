import { loadCode } from '../../../core/loadCode';

export const loadCommerce = () => loadCode(import('./commerce'));
