import { memo } from 'react';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import type { NativeNotification } from '../../../platform/nativeSystem';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useRtlSign } from '../../../ui/foundation/hooks/useRtl';
import { useToggle } from '../../../ui/foundation/hooks/useToggle';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';
import { Interactive } from '../../../ui/kit/Interactive';
import { ImageRound } from '../../../ui/kit/images/ImageRound';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

interface Props {
  readonly notification: NativeNotification;
  readonly hasTVPreferredFocus?: boolean;
}

const { margins, radius, button, notificationPanel } = dimensions;
const { box } = notificationPanel;

const SLIDE_MS = 250;
const sideMargin = (notificationPanel.width - box.width) / 2;

const stylesUpdater = new StylesUpdater(({ mainMenu }) => {
  const { title, body, icon, background } = mainMenu.notificationsPanel.box;
  return createStyles({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      marginVertical: margins.xsmall,
      transitionProperty: 'transform',
      transitionDuration: `${SLIDE_MS}ms`,
    },
    body: {
      flexDirection: 'row',
      width: box.width,
      height: box.height,
      // The button stands just outside the panel until the row slides.
      marginHorizontal: sideMargin,
      borderWidth: button.selected.borderWidth,
      borderColor: 'transparent',
      borderRadius: 2 * radius.small,
      backgroundColor: background.unfocused,
    },
    // The two backgrounds alone are hard to tell apart from a sofa.
    focusedBody: { borderColor: mainMenu.button.background.focused, backgroundColor: background.focused },
    iconCell: { width: box.height, alignItems: 'center', justifyContent: 'center' },
    icon: { backgroundColor: icon.background },
    texts: { flex: 1, justifyContent: 'center', marginEnd: margins.medium },
    title: { color: title.text },
    text: { color: body.text.unfocused },
    focusedText: { color: body.text.focused },
    dismiss: { width: box.height },
  });
});

const logFailure = (text: string) => (error: unknown) => Log.warn('NotificationsPanel', text, error);

/** One notification of the device. Its button for dismissing it slides in when the focus goes there. */
export const NotificationBox = memo(function NotificationBox({ notification, hasTVPreferredFocus }: Props) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const rtlSign = useRtlSign();
  const [isSlid, { on, off }] = useToggle();
  const { id, icon, title, text, isClickable, isDismissable } = notification;
  const slide = { transform: [{ translateX: isSlid ? -rtlSign * (box.height + sideMargin) : 0 }] };
  return (
    <View style={[styles.row, slide]}>
      <Interactive
        testID={`notification_${id}`}
        // Without the focus on it, nobody would get to its button.
        aria-disabled={!isClickable}
        hasTVPreferredFocus={hasTVPreferredFocus}
        style={styles.body}
        styleFocused={styles.focusedBody}
        onPress={isClickable ? () => openNotification(id) : undefined}
      >
        {(isFocused) => (
          <>
            <View style={styles.iconCell}>
              <ImageRound source={{ uri: icon }} size={box.icon.size} style={styles.icon} />
            </View>
            <View style={styles.texts}>
              {title !== '' && (
                <ZorvanText textType={TextType.CalloutSmallBold} numberOfLines={1} style={styles.title}>
                  {title}
                </ZorvanText>
              )}
              {text !== '' && (
                <ZorvanText
                  textType={TextType.CalloutSmall}
                  numberOfLines={2}
                  style={isFocused ? styles.focusedText : styles.text}
                >
                  {text}
                </ZorvanText>
              )}
            </View>
          </>
        )}
      </Interactive>
      <ZorvanButton
        testID={`button_dismiss_${id}`}
        theme={ZorvanButtonTheme.Destructive}
        text={t('launcher.notifications.dismiss')}
        disabled={!isDismissable}
        scrollOnFocus={false}
        style={styles.dismiss}
        onFocus={on}
        onBlur={off}
        onPress={() => dismissNotification(id)}
      />
    </View>
  );
});

function openNotification(id: string): void {
  mw.system.invokeNativeNotificationsAction(id).catch(logFailure('The notification could not be opened'));
}

export function dismissNotification(id: string): void {
  mw.system.dismissNativeNotification(id).catch(logFailure('The notification could not be dismissed'));
}
