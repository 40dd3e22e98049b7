import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';

/** They run code with the viewer's session, or reach the device's files and the application's inner screens. */
const UNSAFE_SCHEMES = ['javascript', 'vbscript', 'data', 'blob', 'about', 'file', 'filesystem', 'content', 'intent'];

/** Other applications have schemes of their own, so an unknown one passes. A platform may allow fewer. */
export function isSafeLink(link: string): boolean {
  // Strict about the form: whoever opens a link skips blanks and tabs, which could disguise a scheme.
  const scheme = /^([a-z][a-z\d+.-]*):/i.exec(link)?.[1];
  return scheme !== undefined && !UNSAFE_SCHEMES.includes(scheme.toLowerCase());
}

/** Links come from the content service and the back office. */
export function checkLink(link: string): string {
  if (!isSafeLink(link)) throw new MWError(MWErrorType.InvalidParameter, 'Not an outside link');
  return link;
}
