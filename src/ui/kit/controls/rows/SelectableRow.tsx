import type { ReactNode } from 'react';
import { isBigScreen } from '../../../../platform/flags';
import { dimensions } from '../../../foundation/dimensions';
import { View } from '../../../foundation/elements/View';
import { TextType } from '../../../foundation/text/TextType';
import { getTextColorOn, transparent } from '../../../foundation/theme/color';
import { createStyles } from '../../../foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../foundation/theme/StylesUpdater';
import { Interactive } from '../../Interactive';
import { ZorvanText } from '../../text/ZorvanText';
import { Checkbox } from '../Checkbox';

interface Props {
  readonly name: string;
  /** At the row's end. */
  readonly note?: string;
  /** Missing while it can't be picked. */
  readonly isPicked?: boolean;
  readonly onPress: () => void;
  readonly testID: string;
  /** Marks the row while it has no focus. */
  readonly color?: string;
  /** Behind the note. */
  readonly renderEnd?: (isFocused: boolean) => ReactNode;
}

const { margins, icon, buttons, radius, opacity } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ settingsScreen, button }) =>
  createStyles({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: isBigScreen ? buttons.standard : buttons.large,
      marginBottom: margins.medium,
      paddingHorizontal: margins.large,
      borderRadius: radius.large,
      backgroundColor: transparent(button.primary.background.unfocused, opacity.xxlow),
    },
    rowFocused: { backgroundColor: button.tertiary.background.focused },
    name: { flex: 1, color: settingsScreen.mobile.device.listItem.label },
    nameFocused: { color: button.tertiary.text.focused },
    note: { marginStart: margins.medium },
    checkbox: { marginEnd: margins.large },
  }),
);

/** What an account has, such as a device or a card, in a list from which some can be removed. */
export function SelectableRow({ name, note, isPicked, onPress, testID, color, renderEnd }: Props) {
  const styles = useStyles(stylesUpdater);
  const textOnColor = color && { color: getTextColorOn(color) };
  const isPickable = isPicked !== undefined;
  return (
    <Interactive
      role={isPickable ? 'checkbox' : undefined}
      aria-checked={isPicked}
      testID={testID}
      style={[styles.row, color && { backgroundColor: color }]}
      styleFocused={styles.rowFocused}
      pressFeedbackDisabled={!isPickable}
      onPress={onPress}
    >
      {(isFocused) => (
        <>
          {isPickable && (
            <View style={styles.checkbox}>
              <Checkbox selected={isPicked} size={icon.xxxsmall} />
            </View>
          )}
          <ZorvanText
            textType={TextType.SettingsLabel}
            numberOfLines={1}
            style={[styles.name, isFocused ? styles.nameFocused : textOnColor]}
          >
            {name}
          </ZorvanText>
          {note && (
            <ZorvanText
              textType={TextType.SettingsDescription}
              style={[styles.note, isFocused ? styles.nameFocused : textOnColor]}
            >
              {note}
            </ZorvanText>
          )}
          {renderEnd?.(isFocused)}
        </>
      )}
    </Interactive>
  );
}
