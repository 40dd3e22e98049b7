import { isBigScreen, isPhone, isTablet } from '../../../../platform/flags';
import { dimensions } from '../../../foundation/dimensions';
import type { StyleProp } from '../../../foundation/elements/style';
import { View } from '../../../foundation/elements/View';
import { TextType } from '../../../foundation/text/TextType';
import { createStyles } from '../../../foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../foundation/theme/StylesUpdater';
import { ZorvanText } from '../../text/ZorvanText';

interface Props {
  readonly text: string;
  readonly style?: StyleProp;
}

const { radius, margins, opacity, inputs } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ settingsScreen, elipseSwitch }) =>
  createStyles({
    bar: { alignItems: isPhone ? 'stretch' : isTablet ? 'center' : 'flex-start', justifyContent: 'center' },
    touchBar: { minHeight: inputs.height, paddingHorizontal: 35 },
    pill: {
      minHeight: 35,
      justifyContent: 'center',
      paddingVertical: margins.small,
      paddingHorizontal: margins.large,
      borderRadius: inputs.height / 2,
      borderWidth: 2,
      borderColor: settingsScreen.settingsTextBar.border,
      backgroundColor: elipseSwitch.background,
    },
    text: { color: settingsScreen.settingsTextBar.text, textAlign: 'center' },
    underline: {
      height: 4,
      marginTop: margins.small,
      borderRadius: radius.small / 2,
      opacity: opacity.medium,
      backgroundColor: settingsScreen.underlineBackground,
    },
  }),
);

const TEXT_TYPE = isBigScreen ? TextType.SettingsSubheadBold : TextType.SettingsSubhead;

/** The line above a page of settings: underlined on big screens, in a pill elsewhere. */
export function SettingsTextBar({ text, style }: Props) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={[styles.bar, !isBigScreen && styles.touchBar, style]}>
      <View style={!isBigScreen && styles.pill}>
        <ZorvanText testID="bar_text" textType={TEXT_TYPE} style={styles.text}>
          {text}
        </ZorvanText>
        {isBigScreen && <View style={styles.underline} />}
      </View>
    </View>
  );
}
