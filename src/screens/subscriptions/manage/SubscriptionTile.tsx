import { useState } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { isBigScreen, isPhone } from '../../../platform/flags';
import type { SubscriptionOverview } from '../../../services/subscriptions/overview';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useScreenInfo } from '../../../ui/foundation/navigation/useScreenInfo';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { FormAsyncButton } from '../../../ui/kit/buttons/FormButton';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { HeldSubscriptionFacts } from './HeldSubscriptionFacts';
import type { SubscriptionAction } from './SubscriptionAction';
import { getSubscriptionActions } from './subscriptionActions';

const { inputs, margins } = dimensions;

const styles = createStyles({
  description: { marginVertical: margins.medium },
  actions: isPhone
    ? { width: '100%', maxWidth: inputs.width.settings, marginVertical: margins.large }
    : { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', marginVertical: margins.large },
  action: { width: '49%' },
  wideAction: { width: '100%' },
});

interface Props {
  readonly overview: SubscriptionOverview;
  /** Reads it anew. Never rejects. */
  readonly update: () => Promise<void>;
  /** What else may change it. */
  readonly otherActions?: readonly SubscriptionAction[];
}

/** One subscription: what the account has of it, and what can be done with it now. */
export function SubscriptionTile({ overview, update, otherActions = [] }: Props) {
  const { t } = useTranslation();
  const { width } = useScreenInfo('SubscriptionTile').size;
  // In a smaller window two beside each other would be cut.
  const isInPairs = isBigScreen ? width >= dimensions.canvas.width : !isPhone;
  const [outdated, setOutdated] = useState<SubscriptionOverview>();
  const [isReading, setIsReading] = useState(false);
  const { subscription, held } = overview;
  const { name, description } = held?.userSubscription.product ?? subscription;
  // Until it is known what an attempt has come to, nobody is to pay for anything twice.
  const again = { key: 'retry', text: t('common.tryAgain'), run: async () => true };
  const actions: readonly SubscriptionAction[] =
    outdated === overview ? [again] : [...getSubscriptionActions(t, overview), ...otherActions];
  const press = async ({ run }: SubscriptionAction) => {
    if (!(await run())) return;
    setIsReading(true);
    await update();
    setIsReading(false);
    setOutdated(overview);
  };
  return (
    <>
      <ZorvanText textType={TextType.Title1}>{name}</ZorvanText>
      {description && (
        <ZorvanText textType={TextType.Body1} style={styles.description}>
          {description}
        </ZorvanText>
      )}
      {held && <HeldSubscriptionFacts held={held} />}
      {/* What can be done next is entered anew, and not at whatever remains of the buttons before. */}
      <View key={actions.map(({ key }) => key).join()} style={styles.actions}>
        {actions.map((action) => (
          <FormAsyncButton
            key={action.key}
            // One at most on a screen.
            positive={action.isMain && subscription.mainSubscription}
            focusPriority={action.isMain ? 1 : 0}
            theme={action.theme}
            testID={`button_${action.key}`}
            style={isInPairs ? styles.action : styles.wideAction}
            text={action.text}
            disabled={isReading}
            onPress={() => press(action)}
          />
        ))}
      </View>
    </>
  );
}
