import { useTranslation } from '../../../i18n/useTranslation';
import type { CastDevice } from '../../../platform/cast';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { Popup } from '../../../ui/kit/modal/Popup';
import { popupReversedActions } from '../../../ui/kit/modal/PopupAction';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { ChromecastVolumeSlider } from './ChromecastVolumeSlider';

const { icon, margins } = dimensions;

const stylesUpdater = new StylesUpdater(({ popup }) =>
  createStyles({
    content: { width: '100%', maxWidth: 500, alignSelf: 'center', paddingHorizontal: margins.xxLarge },
    title: { color: popup.text, textAlign: 'center', marginBottom: margins.large },
    device: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      marginBottom: margins.large,
    },
    name: { flexShrink: 1, marginStart: margins.large, color: popup.text },
  }),
);

export interface ChromecastMoreActionsPopupProps {
  readonly device: CastDevice;
  /** From 0 to 1. */
  readonly currentVolume: number;
  readonly onVolumeChanged: (volume: number) => void;
  readonly onDeviceDisconnected: () => void;
  readonly onClose: () => void;
}

/** The receiver that is connected: how loud it is, and the way to let go of it. */
export function ChromecastMoreActionsPopup(props: ChromecastMoreActionsPopupProps) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  return (
    <Popup
      visible
      accessibilityLabel={props.device.name}
      testID="chromecast_device"
      actions={popupReversedActions}
      positiveLabel={t('chromecast.moreActionPopup.disconnect')}
      negativeLabel={t('chromecast.moreActionPopup.close')}
      onPositive={props.onDeviceDisconnected}
      onClose={props.onClose}
    >
      <View style={styles.content}>
        <ZorvanText textType={TextType.DialogTitle} style={styles.title}>
          {t('chromecast.moreActionPopup.volumeTitle')}
        </ZorvanText>
        <ChromecastVolumeSlider currentVolume={props.currentVolume} onVolumeChange={props.onVolumeChanged} />
        <ZorvanText textType={TextType.DialogTitle} style={styles.title}>
          {t('chromecast.moreActionPopup.deviceTitle')}
        </ZorvanText>
        <View style={styles.device}>
          <Icon type={IconType.Screen} size={icon.small} />
          <ZorvanText textType={TextType.DialogMessage} numberOfLines={1} style={styles.name}>
            {props.device.name}
          </ZorvanText>
        </View>
      </View>
    </Popup>
  );
}
