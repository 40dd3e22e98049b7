import { useTranslation } from '../../../i18n/useTranslation';
import type { Device } from '../../../model/account/Device';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { transparent } from '../../../ui/foundation/theme/color';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Checkbox } from '../../../ui/kit/controls/Checkbox';
import { Interactive } from '../../../ui/kit/Interactive';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

interface Props {
  readonly device: Device;
  readonly isCurrent: boolean;
  /** Missing while it can't be picked. */
  readonly isPicked?: boolean;
  readonly onPress: () => void;
  readonly testID: string;
}

const { margins, icon, buttons, radius, opacity } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ settingsScreen, button }) => {
  const { listItem } = settingsScreen.mobile.device;
  return createStyles({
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
    name: { flex: 1, color: listItem.label },
    nameFocused: { color: button.tertiary.text.focused },
    note: { marginStart: margins.medium },
    checkbox: { marginEnd: margins.large },
    dot: { marginStart: margins.medium },
    current: listItem.current,
  });
});

export function DeviceRow({ device, isCurrent, isPicked, onPress, testID }: Props) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const isPickable = isPicked !== undefined;
  return (
    <Interactive
      role={isPickable ? 'checkbox' : undefined}
      aria-checked={isPicked}
      testID={testID}
      style={styles.row}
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
            style={[styles.name, isFocused && styles.nameFocused]}
          >
            {device.isCustomerManaged ? device.name : t('settings.operatorManaged')}
          </ZorvanText>
          {isCurrent && (
            <>
              <ZorvanText
                textType={TextType.SettingsDescription}
                style={[styles.note, isFocused && styles.nameFocused]}
              >
                {t('settings.thisDevice')}
              </ZorvanText>
              <View style={styles.dot}>
                <Icon type={IconType.OvalDevice} size={icon.micro} color={styles.current} />
              </View>
            </>
          )}
        </>
      )}
    </Interactive>
  );
}
