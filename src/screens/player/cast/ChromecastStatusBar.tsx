import { useTranslation } from '../../../i18n/useTranslation';
import { ChromecastConnectionState } from '../../../model/media/mediaTypes';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useMenuSafeAreaPadding } from '../../../ui/foundation/navigation/bottomSpace';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

const { buttons, chromecast, margins } = dimensions;

const stylesUpdater = new LaterStylesUpdater((colors) =>
  createStyles({
    bar: {
      position: 'absolute',
      left: 0,
      right: 0,
      height: chromecast.statusBar.height,
      justifyContent: 'center',
      paddingHorizontal: margins.large,
      backgroundColor: colors.chromecast.remoteController.container.background,
    },
    text: { color: colors.popup.text },
    besideButton: { marginEnd: buttons.large },
  }),
);

interface Props {
  readonly connectionState: ChromecastConnectionState;
  readonly deviceName: string;
}

export function ChromecastStatusBar({ connectionState, deviceName }: Props) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const isConnecting = connectionState === ChromecastConnectionState.Connecting;
  return (
    <View testID="chromecast_status" style={[styles.bar, { bottom: useMenuSafeAreaPadding() }]}>
      <ZorvanText textType={TextType.Body} numberOfLines={1} style={[styles.text, isConnecting && styles.besideButton]}>
        {t(`chromecast.remoteControl.${isConnecting ? 'connecting' : 'mediaSending'}`)}
        {deviceName}
      </ZorvanText>
    </View>
  );
}
