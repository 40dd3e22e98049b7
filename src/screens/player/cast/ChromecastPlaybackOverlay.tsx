import { useTranslation } from '../../../i18n/useTranslation';
import { ChromecastConnectionState } from '../../../model/media/mediaTypes';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { isReceiverConnected } from './cast';
import { useCast } from './castLink';

const stylesUpdater = new LaterStylesUpdater(({ chromecast }) => ({
  icon: chromecast.playbackOverlay.connected,
  ...createStyles({
    overlay: { ...defaultStyles.fill, alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
  }),
}));

/** In place of a picture that another screen shows. While that shows nothing, a button sends it there. */
export function ChromecastPlaybackOverlay({ onPress }: { readonly onPress: () => void }) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const cast = useCast();
  if (!isReceiverConnected(cast)) return null;
  return (
    <View style={styles.overlay}>
      {cast.connectionState.current === ChromecastConnectionState.Connected ? (
        <ZorvanButton
          testID="chromecast_overlay"
          text={t('chromecast.watchThere', { name: cast.currentDevice?.name ?? '' })}
          icon={{ type: IconType.Cast }}
          onPress={onPress}
        />
      ) : (
        <Icon type={IconType.CastConnected} size={dimensions.icon.large} color={styles.icon} shadow />
      )}
    </View>
  );
}
