import { loadCode } from '../../../core/loadCode';

export const loadDiscovery = () => loadCode(import('./discovery'));
