import { endpoint } from '../../core/http/endpoint';
import { Vrx8Service } from './paths';

/** Clients get their whole addresses from the settings. */
export const ReportEndpoints = {
  sendAnalytics: endpoint('POST', Vrx8Service.Analytics, 'packages'),
  sendGuestAnalytics: endpoint('POST', Vrx8Service.Analytics, 'guest-packages'),
} as const;
