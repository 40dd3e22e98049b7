import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { isDesktopBrowser, isMobile } from '../../platform/flags';
import { toastUnexpectedError } from '../kit/modal/toastUnexpectedError';
import { RichTextLinkStyle } from '../kit/text/RichTextLinkStyle';

/** A television has no place for a page of its own beside the application. */
export const canOpenLinks = isDesktopBrowser || isMobile;

/** How links look within the text of a consent. */
export const consentLinkStyle = canOpenLinks ? RichTextLinkStyle.UnderlinedText : RichTextLinkStyle.NoUnderline;

export function openConsentLink(url: string): void {
  if (!canOpenLinks) return;
  mw.system.openLink(url).catch((error: unknown) => {
    Log.error('ConsentUtils', 'Failed to open the link', url, error);
    toastUnexpectedError();
  });
}
