import { useState } from 'react';
import { logAndRethrow } from '../../../core/log';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import type { ConsentDefinition } from '../../../model/account/customer';
import { ConsentType } from '../../../model/account/customer';
import { isBigScreen, isPhone } from '../../../platform/flags';
import { ConsentsSortPredicates } from '../../../services/customer/consents';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { ConsentTextPopup } from '../../../ui/frame/ConsentTextPopup';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';

const { margins } = dimensions;

const styles = createStyles({
  // As wide as the two buttons above it.
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    width: '100%',
    maxWidth: isBigScreen ? undefined : 2 * (400 + margins.medium),
    minHeight: 40,
    marginTop: margins.xxLarge,
  },
  // A long title takes more than its column, or it would be cut.
  button: { width: isPhone ? '100%' : '31%', minWidth: 'max-content', maxWidth: '100%', marginTop: margins.medium },
});

async function fetchDocuments(): Promise<ConsentDefinition[]> {
  const consents = await mw.customer
    .getConsents(ConsentsSortPredicates.byTypeAndTitle(ConsentType.Mandatory), false)
    .catch(logAndRethrow('LegalFooter', 'Failed to load consents - got error'));
  return consents.filter(({ type }) => type === ConsentType.Mandatory || type === ConsentType.Disclaimer);
}

/** What can be read before the sign-in: the terms that everybody has to accept first. */
export function LegalFooter() {
  const { language } = useTranslation();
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
      <ConsentTextPopup consent={open} titleStyle={{ textTransform: 'uppercase' }} onClose={() => setOpen(undefined)} />
    </View>
  );
}
