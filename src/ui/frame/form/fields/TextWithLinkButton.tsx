import { isBigScreen } from '../../../../platform/flags';
import { dimensions } from '../../../foundation/dimensions';
import { View } from '../../../foundation/elements/View';
import { TextType } from '../../../foundation/text/TextType';
import { getLineHeight } from '../../../foundation/text/textStyles';
import { createStyles } from '../../../foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../foundation/theme/StylesUpdater';
import { thumbSlop } from '../../../kit/controls/thumbSlop';
import { Interactive } from '../../../kit/Interactive';
import { ZorvanText } from '../../../kit/text/ZorvanText';

interface Props {
  readonly text?: string;
  /** Without it there is no link. */
  readonly linkLabel?: string;
  readonly onLinkPress?: () => void;
}

const { buttons, margins } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ settingsScreen, defaultColors }) =>
  createStyles({
    // The link follows the text where there is room, and else stands under it.
    row: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: isBigScreen ? 'center' : 'baseline',
      marginTop: margins.xsmall,
    },
    text: { color: settingsScreen.mobile.profile.clickableOption.description, marginEnd: margins.small },
    link: { color: defaultColors.link },
    // As high as other buttons, and yet a line among lines.
    target: isBigScreen
      ? {
          minHeight: buttons.standard,
          marginVertical: (getLineHeight(TextType.SettingsDescription) - buttons.standard) / 2,
          justifyContent: 'center',
        }
      : {},
    focusedLink: { color: defaultColors.accent, textDecorationLine: 'underline' },
  }),
);

export function TextWithLinkButton({ text, linkLabel, onLinkPress }: Props) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.row}>
      {text ? (
        <ZorvanText textType={TextType.SettingsDescription} numberOfLines={2} style={styles.text}>
          {text}
        </ZorvanText>
      ) : null}
      {linkLabel ? (
        <Interactive
          role="link"
          accessibilityLabel={linkLabel}
          focusPriority={-1}
          hitSlop={thumbSlop(20)}
          style={styles.target}
          onPress={onLinkPress}
        >
          {(isFocused) => (
            <ZorvanText
              textType={TextType.SettingsDescription}
              numberOfLines={1}
              style={[styles.link, isFocused && styles.focusedLink]}
            >
              {linkLabel}
            </ZorvanText>
          )}
        </Interactive>
      ) : null}
    </View>
  );
}
