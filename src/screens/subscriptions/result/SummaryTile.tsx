import type { ReactNode } from 'react';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { size } from '../../../ui/foundation/scales';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { NonRecurringPlanLabel, PLAN_LABEL_HEIGHT } from '../../payment/PlanLabel';

interface Props {
  readonly name: string;
  readonly description?: string;
  /** It is paid once, and then ends. */
  readonly isNonRecurring?: boolean;
  /** Where it is managed. */
  readonly note?: string | false;
  /** By default only on touch. */
  readonly isColumn?: boolean;
  /** The facts. */
  readonly children: ReactNode;
}

const { margins, opacity, radius } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ popup, shades, registration }) =>
  createStyles({
    frame: { width: '100%', maxWidth: size(1240, 560, 800), alignSelf: 'center' },
    // Half of the label lies above the tile, and half within it.
    labelled: { paddingTop: PLAN_LABEL_HEIGHT / 2 },
    label: { position: 'absolute', top: 0, start: 0, end: 0, alignItems: 'center' },
    tile: {
      // Not everywhere is room for two columns.
      ...(isBigScreen && { flexDirection: 'row', flexWrap: 'wrap' }),
      paddingHorizontal: isBigScreen ? margins.medium : margins.large,
      paddingVertical: margins.medium,
      borderRadius: radius.large,
      backgroundColor: shades.fadedWhite.xxxlow,
    },
    column: {
      marginVertical: margins.small,
      ...(isBigScreen && { width: 500, flexGrow: 1, flexShrink: 1, marginHorizontal: margins.medium }),
    },
    text: { color: popup.text },
    description: { color: popup.text, opacity: opacity.xhigh, marginTop: margins.medium },
    noteBelow: { color: registration.accountActivation.title, textAlign: 'center', marginTop: margins.large },
  }),
);

/** What was bought or paid: its name beside the facts, or above them where there is no room. */
export function SummaryTile({ name, description, isNonRecurring, note, isColumn = !isBigScreen, children }: Props) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.frame}>
      <View style={isNonRecurring && styles.labelled} testID="subscription_summary">
        <View style={[styles.tile, isNonRecurring && styles.labelled]}>
          <View style={styles.column}>
            <ZorvanText textType={TextType.SubscriptionTileTitle} numberOfLines={1} style={styles.text}>
              {name}
            </ZorvanText>
            {description && (
              <ZorvanText
                textType={TextType.SettingsDescription}
                numberOfLines={isColumn ? 2 : 6}
                style={styles.description}
              >
                {description}
              </ZorvanText>
            )}
            {isBigScreen && note && (
              <ZorvanText textType={TextType.SettingsDescription} style={styles.description}>
                {note}
              </ZorvanText>
            )}
          </View>
          <View style={styles.column}>{children}</View>
        </View>
        {isNonRecurring && (
          <View style={styles.label}>
            <NonRecurringPlanLabel />
          </View>
        )}
      </View>
      {!isBigScreen && note && (
        <ZorvanText textType={TextType.FormResultMessage} style={styles.noteBelow}>
          {note}
        </ZorvanText>
      )}
    </View>
  );
}
