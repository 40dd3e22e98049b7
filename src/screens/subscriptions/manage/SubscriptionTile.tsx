import { useState } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { isBigScreen } from '../../../platform/flags';
import type { SubscriptionOverview } from '../../../services/subscriptions/overview';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { FormAsyncButton } from '../../../ui/kit/buttons/FormButton';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import type { SubscriptionAction } from './SubscriptionAction';
import { SubscriptionFacts } from './SubscriptionFacts';
import { getSubscriptionActions } from './subscriptionActions';

const { inputs, margins } = dimensions;

const styles = createStyles({
  description: { marginVertical: margins.medium },
  actions: isBigScreen
    ? { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', marginVertical: margins.large }
    : { width: '100%', maxWidth: inputs.width.settings, marginVertical: margins.large },
  action: { width: isBigScreen ? '49%' : '100%' },
});

interface Props {
  readonly overview: SubscriptionOverview;
  /** Reads it anew. Never rejects. */
  readonly update: () => Promise<void>;
}

/** One subscription: what the account has of it, and what can be done with it now. */
export function SubscriptionTile({ overview, update }: Props) {
  const { t } = useTranslation();
  const { subscription, held } = overview;
  const { name, description } = held?.userSubscription.product ?? subscription;
  return (
    <>
      <ZorvanText textType={TextType.Title1}>{name}</ZorvanText>
      {description && (
        <ZorvanText textType={TextType.Body1} style={styles.description}>
          {description}
        </ZorvanText>
      )}
      {held && <SubscriptionFacts held={held} />}
      <ActionButtons actions={getSubscriptionActions(t, overview)} facts={overview} update={update} />
    </>
  );
}

interface ButtonProps extends Pick<Props, 'update'> {
  readonly actions: readonly SubscriptionAction[];
  /** From which the actions follow. */
  readonly facts: unknown;
}

/** Whatever was tried, the facts are read anew. Until they are known, nobody is to pay for anything twice. */
export function ActionButtons({ actions, facts, update }: ButtonProps) {
  const { t } = useTranslation();
  const [outdated, setOutdated] = useState<unknown>();
  const again = { key: 'retry', text: t('common.tryAgain'), run: async () => true };
  const offered: readonly SubscriptionAction[] = outdated === facts ? [again] : actions;
  return (
    <View style={styles.actions}>
      {offered.map(({ key, text, theme, isMain, run }) => (
        <FormAsyncButton
          key={key}
          positive={isMain}
          theme={theme}
          testID={`button_${key}`}
          style={styles.action}
          text={text}
          onPress={async () => {
            if (!(await run())) return;
            await update();
            setOutdated(facts);
          }}
        />
      ))}
    </View>
  );
}
