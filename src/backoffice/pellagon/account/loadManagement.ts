import { loadCode } from '../../../core/loadCode';

export const loadManagement = () => loadCode(import('./management'));
