import { useState } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { isPhone } from '../../../platform/flags';
import { fetchAdditionalSubscriptionOverviews } from '../../../services/subscriptions/overview';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { Requested } from '../../../ui/frame/settings/Requested';
import { FormButton } from '../../../ui/kit/buttons/FormButton';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { SubscriptionTile } from './SubscriptionTile';

const { inputs, margins } = dimensions;

const styles = createStyles({
  button: isPhone ? { maxWidth: inputs.width.settings } : { width: '49%' },
  heading: { marginTop: margins.xLarge },
  subscription: { marginTop: margins.xLarge },
});

/** What an account can have beside the main subscription. Nobody is kept waiting for it unasked. */
export function AdditionalSubscriptions() {
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(false);
  const title = t('settings.additionalSubscriptions');
  if (!isOpen) {
    return <FormButton testID="button_additional" text={title} style={styles.button} onPress={() => setIsOpen(true)} />;
  }
  return (
    <>
      <ZorvanText role="heading" textType={TextType.Headline} style={styles.heading}>
        {title}
      </ZorvanText>
      <Requested request={fetchAdditionalSubscriptionOverviews} updatesOnReturn>
        {(overviews, update) =>
          overviews.map((overview) => (
            <View key={overview.subscription.id} style={styles.subscription}>
              <SubscriptionTile overview={overview} update={update} />
            </View>
          ))
        }
      </Requested>
    </>
  );
}
