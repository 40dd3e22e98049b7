import { useTranslation } from '../../../i18n/useTranslation';
import type { NativeNotification } from '../../../platform/nativeSystem';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';
import { ZorvanInteractiveController } from '../../../ui/kit/focus/ZorvanInteractiveController';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ZorvanScrollView } from '../../../ui/kit/lists/ZorvanScrollView';
import { Modal } from '../../../ui/kit/modal/Modal';
import { Notice } from '../../../ui/kit/modal/Notice';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { dismissNotification, NotificationBox } from './NotificationBox';

interface Props {
  readonly notifications: readonly (NativeNotification & { readonly isSeen: boolean })[];
  readonly onClose: () => void;
}

const { margins, notificationPanel } = dimensions;

const stylesUpdater = new StylesUpdater(({ mainMenu: { notificationsPanel } }) =>
  createStyles({
    backdrop: { justifyContent: 'flex-end', backgroundColor: notificationsPanel.backgroundOverlay },
    panel: {
      width: notificationPanel.width,
      height: '100%',
      alignItems: 'stretch',
      justifyContent: 'flex-start',
      overflow: 'hidden',
      paddingTop: margins.xxxLarge,
      backgroundColor: notificationsPanel.background,
    },
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      marginHorizontal: margins.xLarge,
      marginBottom: margins.large,
    },
    text: { color: notificationsPanel.text },
    empty: { marginHorizontal: margins.xLarge, marginTop: margins.huge },
    heading: { color: notificationsPanel.text, marginHorizontal: margins.xLarge, marginVertical: margins.large },
  }),
);

/** The device's notifications, in a column at the end of the screen. */
export function NotificationsPanel({ notifications, onClose }: Props) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const dismissable = notifications.filter(({ isDismissable }) => isDismissable);
  const unseen = notifications.filter(({ isSeen }) => !isSeen);
  const seen = notifications.filter(({ isSeen }) => isSeen);
  const [first] = [...unseen, ...seen];
  const drawSection = (heading: string, section: Props['notifications']) =>
    section.length > 0 && (
      <>
        <ZorvanText textType={TextType.Subhead} style={styles.heading}>
          {heading}
        </ZorvanText>
        {section.map((notification) => (
          <NotificationBox
            key={notification.id}
            notification={notification}
            hasTVPreferredFocus={notification === first}
          />
        ))}
      </>
    );
  return (
    <Modal
      visible
      accessibilityLabel={t('launcher.notifications.headline')}
      testID="modal_notifications"
      style={styles.backdrop}
      contentStyle={styles.panel}
      onClose={onClose}
    >
      <ZorvanInteractiveController omitGeometryCaching>
        <View style={styles.header}>
          <ZorvanText textType={TextType.Headline} style={styles.text}>
            {t('launcher.notifications.headline')}
          </ZorvanText>
          <ZorvanButton
            theme={ZorvanButtonTheme.Secondary}
            text={t('launcher.notifications.dismissAll')}
            testID="button_dismiss_all"
            disabled={dismissable.length === 0}
            onPress={() => {
              for (const { id } of dismissable) dismissNotification(id);
            }}
          />
        </View>
        <ZorvanScrollView style={defaultStyles.flex1} showsVerticalScrollIndicator={false} bounces={false}>
          {!first && (
            <View style={styles.empty}>
              <Notice
                icon={IconType.NotificationsSidebar}
                title={t('launcher.notifications.empty')}
                message={t('launcher.notifications.emptyHint')}
              />
            </View>
          )}
          {drawSection(t('launcher.notifications.new'), unseen)}
          {drawSection(t('launcher.notifications.old'), seen)}
        </ZorvanScrollView>
      </ZorvanInteractiveController>
    </Modal>
  );
}
