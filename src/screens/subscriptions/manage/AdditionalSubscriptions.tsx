import { useState } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { fetchAdditionalSubscriptionOverviews } from '../../../services/subscriptions/overview';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { Requested } from '../../../ui/frame/settings/Requested';
import { FormButton } from '../../../ui/kit/buttons/FormButton';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { actionStyles } from './actionStyles';
import { SubscriptionTile } from './SubscriptionTile';

const styles = createStyles({ heading: { marginTop: dimensions.margins.xxLarge, textAlign: 'center' } });

interface Props {
  /** Each may have started or extended any of the subscriptions. */
  readonly giftCount: number;
}

/** What an account can have beside the main subscription. Nobody is kept waiting for it unasked. */
export function AdditionalSubscriptions({ giftCount }: Props) {
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(false);
  const title = t('settings.additionalSubscriptions');
  if (!isOpen) {
    return (
      <View style={actionStyles.column}>
        <FormButton
          testID="button_additional"
          text={title}
          style={actionStyles.action}
          onPress={() => setIsOpen(true)}
        />
      </View>
    );
  }
  return (
    <>
      <ZorvanText role="heading" aria-level={2} textType={TextType.Headline} upperCase style={styles.heading}>
        {title}
      </ZorvanText>
      <Requested key={giftCount} request={fetchAdditionalSubscriptionOverviews} updatesOnReturn>
        {(overviews, update) =>
          overviews.map((overview) => (
            <SubscriptionTile key={overview.subscription.id} overview={overview} update={update} />
          ))
        }
      </Requested>
    </>
  );
}
