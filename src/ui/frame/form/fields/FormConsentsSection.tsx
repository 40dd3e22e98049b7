import { useState } from 'react';
import { useTranslation } from '../../../../i18n/useTranslation';
import type { ConsentDefinition } from '../../../../model/account/customer';
import { ConsentType } from '../../../../model/account/customer';
import { dimensions } from '../../../foundation/dimensions';
import { View } from '../../../foundation/elements/View';
import { TextType } from '../../../foundation/text/TextType';
import { createStyles } from '../../../foundation/theme/createStyles';
import { ZorvanText } from '../../../kit/text/ZorvanText';
import { ConsentTextPopup } from '../../ConsentTextPopup';
import { FormToggleSwitch } from './FormToggleSwitch';

/** In the order in which they are shown. */
export type ConsentStates = ReadonlyMap<ConsentDefinition, boolean>;

interface Props {
  readonly consents: ConsentStates;
  readonly onConsentSelectionChange: (consent: ConsentDefinition, isAccepted: boolean) => void;
}

const { margins } = dimensions;

const styles = createStyles({
  section: { marginVertical: margins.large },
  note: { textAlign: 'center' },
  popupTitle: { textTransform: 'uppercase' },
});

/** What the operator asks to be agreed to. Each text can be read before it is answered. */
export function FormConsentsSection({ consents, onConsentSelectionChange }: Props) {
  const { t } = useTranslation();
  const [shown, setShown] = useState<ConsentDefinition>();
  return (
    <View style={styles.section}>
      {[...consents].map(([consent, isAccepted]) => (
        <FormToggleSwitch
          key={consent.name}
          dataKey={consent.name}
          title={consent.title}
          text={consent.shortDescription}
          required={consent.type === ConsentType.Mandatory}
          initialValue={isAccepted}
          onValueChange={(value) => onConsentSelectionChange(consent, value)}
          linkLabel={consent.consent ? t('settings.consents.readMore') : undefined}
          onLinkPress={() => setShown(consent)}
        />
      ))}
      <ZorvanText textType={TextType.Validation} style={styles.note}>{`*${t('settings.consents.note')}`}</ZorvanText>
      <ConsentTextPopup consent={shown} titleStyle={styles.popupTitle} onClose={() => setShown(undefined)} />
    </View>
  );
}
