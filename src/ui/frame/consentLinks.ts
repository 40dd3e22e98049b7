import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { isDesktopBrowser, isMobile } from '../../platform/flags';
import { RichTextLinkStyle } from '../kit/text/RichTextLinkStyle';

const TAG = 'ConsentUtils';

/** A television has no place for a page of its own beside the application. */
export const canOpenLinks = isDesktopBrowser || isMobile;

/** How links look within the text of a consent. */
export const consentLinkStyle = canOpenLinks ? RichTextLinkStyle.UnderlinedText : RichTextLinkStyle.NoUnderline;

export function openConsentLink(url: string): void {
  if (!canOpenLinks) return;
  mw.system.openLink(url).then(
    () => Log.info(TAG, 'openConsentLink: Opened link', url, 'from consent'),
    (error: unknown) => Log.error(TAG, 'openConsentLink: Failed to open link', url, 'from consent - got error', error),
  );
}
