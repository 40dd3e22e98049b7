import { laterCode } from '../../core/loadCode';

export const loadRecommendations = laterCode(() => import('./fetchRecommendations'));
