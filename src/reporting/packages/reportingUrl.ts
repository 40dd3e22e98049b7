import { mw } from '../../core/mw';

/** Where packages go. Empty where nobody takes those of such a viewer. */
export function getReportingUrl(isGuest: boolean): string {
  const { reportingURL, reportingURLForGuestBrowsing } = mw.configuration;
  return isGuest ? reportingURLForGuestBrowsing : reportingURL;
}

export function isFeedbackTaken(): boolean {
  return getReportingUrl(mw.customer.isAnonymous) !== '';
}
