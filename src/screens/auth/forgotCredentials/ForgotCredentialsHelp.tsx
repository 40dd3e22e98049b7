/*
 * Fetches the operator's page for the sign-in, reads the help from it, and offers that as a button
 * with a popup behind it. The title from the page serves as the button's text and as the popup's
 * heading.
 */
import { useState } from 'react';
import { LinkType } from '../../../cms/Menu';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { isBigScreen } from '../../../platform/flags';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { consentLinkStyle, openConsentLink } from '../../../ui/frame/consentLinks';
import { RichTextPopup } from '../../../ui/kit/text/RichTextPopup';
import { ForgotCredentialsButton } from './ForgotCredentialsButton';
import { readForgotCredentialsInfo } from './forgotCredentialsInfo';

async function fetchInfo() {
  try {
    // Awaited inside the try, so a failed request and an error while reading the page both end in
    // the catch.
    return readForgotCredentialsInfo(await mw.cms.getPage({ type: LinkType.PAGE, slug: mw.configuration.loginSlug }));
  } catch (error) {
    // Many operators have no such page.
    Log.debug('useForgotCredentialsInfo', 'Failed to get forgot credentials info - got error', error);
    // The same value as for a page without help, so the component needs a single check.
    return undefined;
  }
}

/** Nothing, unless the operator has written something. */
export function ForgotCredentialsHelp() {
  const { t, language } = useTranslation();
  // Neither is passed to fetchInfo; they are listed so that a change of language or back office
  // asks for the page again.
  const { data: info } = useAsyncRequest(fetchInfo, [language, mw.bo.getBackOfficeCode()]);
  const [isOpen, setIsOpen] = useState(false);
  if (!info) return null;
  return (
    <>
      <ForgotCredentialsButton text={info.title} onPress={() => setIsOpen(true)} />
      <RichTextPopup
        visible={isOpen}
        width={isBigScreen ? 1120 : undefined}
        title={info.title}
        content={info.message}
        linkStyle={consentLinkStyle}
        onLinkPress={openConsentLink}
        positiveLabel={t('common.close')}
        onClose={() => setIsOpen(false)}
      />
    </>
  );
}
