import { useTranslation } from '../../../i18n/useTranslation';
import { ChromecastConnectionState } from '../../../model/media/mediaTypes';
import { dimensions } from '../../../ui/foundation/dimensions';
import { laterDimensions } from '../../../ui/foundation/laterDimensions';
import { useMenuSafeAreaPadding } from '../../../ui/foundation/navigation/bottomSpace';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Interactive } from '../../../ui/kit/Interactive';
import { Icon } from '../../../ui/kit/icon/Icon';
import { getCastIcon } from './castIcon';

const { floatingButton } = laterDimensions.chromecast;
const { Connecting, Connected, MediaConnecting, MediaConnected } = ChromecastConnectionState;

const stylesUpdater = new LaterStylesUpdater(({ mainMenu, chromecast, button }) => ({
  connected: chromecast.connectedIcon,
  unconnected: button.primary.background.focused,
  ...createStyles({
    button: {
      position: 'absolute',
      end: floatingButton.right,
      alignItems: 'center',
      justifyContent: 'center',
      width: floatingButton.height,
      height: floatingButton.height,
      borderRadius: dimensions.radius.max,
      backgroundColor: mainMenu.background,
    },
  }),
}));

interface Props {
  readonly connectionState: ChromecastConnectionState;
  readonly onPress: () => void;
}

/** Floats above the tab bar, until the remote control takes its place. */
export function ChromecastButton({ connectionState, onPress }: Props) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const bottom = useMenuSafeAreaPadding() + floatingButton.bottom;
  if (connectionState === MediaConnecting || connectionState === MediaConnected) return null;
  return (
    <Interactive
      testID="button_chromecast"
      accessibilityLabel={t('chromecast.deviceSelectionPopup.title')}
      disabled={connectionState === Connecting}
      style={[styles.button, { bottom }]}
      onPress={onPress}
    >
      <Icon
        type={getCastIcon(connectionState)}
        size={dimensions.icon.medium}
        color={connectionState === Connected ? styles.connected : styles.unconnected}
      />
    </Interactive>
  );
}
