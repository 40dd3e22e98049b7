import { useState } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { isBigScreen, isPhone } from '../../../platform/flags';
import type { SubscriptionOverview } from '../../../services/subscriptions/overview';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { size } from '../../../ui/foundation/scales';
import { TextType } from '../../../ui/foundation/text/TextType';
import { transparent } from '../../../ui/foundation/theme/color';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { FormAsyncButton } from '../../../ui/kit/buttons/FormButton';
import { FocusParent } from '../../../ui/kit/focus/FocusParent';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { NonRecurringPlanLabel, PLAN_LABEL_HEIGHT } from '../../payment/PlanLabel';
import { actionStyles } from './actionStyles';
import { HeldSubscriptionFacts } from './HeldSubscriptionFacts';
import { HeldSubscriptionPrice } from './HeldSubscriptionPrice';
import type { SubscriptionAction } from './SubscriptionAction';
import { getSubscriptionActions } from './subscriptionActions';

interface Props {
  readonly overview: SubscriptionOverview;
  /** Something else may have changed it since it was read. */
  readonly isOutdated?: boolean;
  /** Reads it anew. Never rejects. */
  readonly update: () => Promise<void>;
}

const { margins, opacity, radius } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ subscription }) =>
  createStyles({
    card: {
      width: '100%',
      maxWidth: isBigScreen ? undefined : 800,
      alignSelf: 'center',
      marginTop: PLAN_LABEL_HEIGHT,
      padding: margins.xLarge,
      borderRadius: radius.xLarge,
      backgroundColor: transparent(subscription.mainTile.background, opacity.xxxlow),
    },
    labelled: { paddingTop: PLAN_LABEL_HEIGHT / 2 + margins.large },
    label: { position: 'absolute', top: -PLAN_LABEL_HEIGHT / 2, start: 0, end: 0, alignItems: 'center' },
    columns: isPhone ? {} : { flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: -margins.large },
    // In a small window they stand below each other.
    column: isPhone ? {} : { flex: 1, minWidth: size(440, 320), marginHorizontal: margins.large },
    facts: isPhone ? { marginTop: margins.medium } : {},
    description: { marginVertical: margins.medium, opacity: opacity.high },
    note: { marginTop: margins.large, opacity: opacity.high },
    actions: { marginTop: margins.medium },
  }),
);

/** One subscription: what the account has of it, and what can be done with it now. */
export function SubscriptionTile({ overview, isOutdated, update }: Props) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const [outdated, setOutdated] = useState<SubscriptionOverview>();
  const [reading, setReading] = useState<{ readonly before: SubscriptionOverview; readonly key: string }>();
  const { subscription, held } = overview;
  const { name, description } = held?.userSubscription.product ?? subscription;
  // Until it is known what an attempt has come to, nobody is to pay for anything twice.
  const again = { key: 'retry', text: t('common.tryAgain'), run: async () => true };
  const actions: readonly SubscriptionAction[] =
    isOutdated || outdated === overview ? [again] : getSubscriptionActions(t, overview);
  // It may have been read since the press too, and then tells nothing of what has come of that.
  const readAnew = useFunction(async (key: string) => {
    setReading({ before: overview, key });
    await update();
    setReading(undefined);
    setOutdated(overview);
  });
  const press = async ({ key, run }: SubscriptionAction) => {
    if (await run()) await readAnew(key);
  };
  const note = held?.userSubscription.isExternal() && !held.userSubscription.isCancelled() && (
    <ZorvanText textType={TextType.SubscriptionDescription} style={styles.note}>
      {t('subscription.appStoreManagementInfo')}
    </ZorvanText>
  );
  const isNonRecurring = held?.userSubscription.nonRecurring;
  return (
    <View style={[styles.card, isNonRecurring && styles.labelled]}>
      {isNonRecurring && (
        <View style={styles.label}>
          <NonRecurringPlanLabel />
        </View>
      )}
      <View style={styles.columns}>
        <View style={styles.column}>
          <ZorvanText textType={TextType.Title1} numberOfLines={2}>
            {name}
          </ZorvanText>
          {description && (
            <ZorvanText textType={TextType.Body1} style={styles.description}>
              {description}
            </ZorvanText>
          )}
          {held?.price && <HeldSubscriptionPrice price={held.price} />}
          {!isPhone && note}
        </View>
        {held && (
          <View style={[styles.column, styles.facts]}>
            <HeldSubscriptionFacts held={held} />
          </View>
        )}
      </View>
      {isPhone && note}
      {/* Before what concerns no single subscription, which stands above. */}
      <FocusParent holdFocus focusPriority={1}>
        {/* What can be done next is entered anew, and not at whatever remains of the buttons before. */}
        <View
          key={actions.map(({ key }) => key).join()}
          style={[styles.actions, isBigScreen ? actionStyles.row : actionStyles.column]}
        >
          {actions.map((action) => (
            <FormAsyncButton
              key={action.key}
              focusPriority={action.isMain ? 1 : 0}
              theme={action.theme}
              testID={`button_${action.key}`}
              style={actionStyles.action}
              textStyle={actionStyles.label}
              text={action.text}
              // The pressed one is busy, and the focus comes back to it from what it has opened.
              disabled={reading?.before === overview && reading.key !== action.key}
              onPress={() => press(action)}
            />
          ))}
        </View>
      </FocusParent>
    </View>
  );
}
