import { useTranslation } from '../../../i18n/useTranslation';
import { ChromecastConnectionState } from '../../../model/media/mediaTypes';
import { dimensions } from '../../../ui/foundation/dimensions';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Interactive } from '../../../ui/kit/Interactive';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { isReceiverConnected } from './cast';
import { useCast } from './castLink';

const stylesUpdater = new LaterStylesUpdater(({ chromecast }) => ({
  icon: chromecast.playbackOverlay.connected,
  ...createStyles({ overlay: { ...defaultStyles.fill, alignItems: 'center', justifyContent: 'center' } }),
}));

/** In place of a picture that another screen shows. While that shows nothing, a press sends it there. */
export function ChromecastPlaybackOverlay({ onPress }: { readonly onPress: () => void }) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const cast = useCast();
  if (!isReceiverConnected(cast)) return null;
  return (
    <Interactive
      testID="chromecast_overlay"
      accessibilityLabel={t('chromecast.deviceSelectionPopup.title')}
      disabled={cast.connectionState.current !== ChromecastConnectionState.Connected}
      style={styles.overlay}
      onPress={onPress}
    >
      <Icon type={IconType.CastConnected} size={dimensions.icon.large} color={styles.icon} shadow />
    </Interactive>
  );
}
