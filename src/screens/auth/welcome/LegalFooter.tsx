import { useState } from 'react';
import { logAndRethrow } from '../../../core/log';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import type { ConsentDefinition } from '../../../model/account/customer';
import { ConsentType } from '../../../model/account/customer';
import { ConsentsSortPredicates } from '../../../services/customer/consents';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { consentLinkStyle, openConsentLink } from '../../../ui/frame/consentLinks';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';
import { RichTextPopup } from '../../../ui/kit/text/RichTextPopup';

const { margins } = dimensions;

const styles = createStyles({
  row: { flexDirection: 'row', flexWrap: 'wrap', marginTop: margins.xxLarge, minHeight: 40 },
  button: { marginTop: margins.medium, marginEnd: margins.medium },
});

async function fetchDocuments(): Promise<ConsentDefinition[]> {
  const consents = await mw.customer
    .getConsents(ConsentsSortPredicates.byTypeAndTitle(ConsentType.Mandatory), false)
    .catch(logAndRethrow('LegalFooter', 'Failed to load consents - got error'));
  return consents.filter(({ type }) => type === ConsentType.Mandatory || type === ConsentType.Disclaimer);
}

/** What can be read before the sign-in: the terms that everybody has to accept first. */
export function LegalFooter() {
  const { t, language } = useTranslation();
  const { data: documents = [] } = useAsyncRequest(fetchDocuments, [language]);
  const [open, setOpen] = useState<ConsentDefinition>();
  return (
    <View style={styles.row}>
      {documents.map((document) => (
        <ZorvanButton
          key={document.name}
          theme={ZorvanButtonTheme.Secondary}
          text={document.title}
          onPress={() => setOpen(document)}
          style={styles.button}
        />
      ))}
      <RichTextPopup
        visible={open !== undefined}
        title={open?.title}
        content={open?.consent}
        linkStyle={consentLinkStyle}
        onLinkPress={openConsentLink}
        positiveLabel={t('common.close')}
        onClose={() => setOpen(undefined)}
      />
    </View>
  );
}
