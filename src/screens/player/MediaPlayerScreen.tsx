import type { AppRoutes } from '../../core/AppRoutes';
import { STBMenuState } from '../../ui/foundation/navigation/STBMenuState';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { useRouteParams } from '../../ui/frame/navigation/useNavigation';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { MediaPlayerComponent } from './MediaPlayerComponent';

const stylesUpdater = new LaterStylesUpdater(({ playerScreen }) =>
  createStyles({ screen: { overflow: 'hidden', backgroundColor: playerScreen.background } }),
);

/** Plays everything that is not watched live, and closes at its end. */
export function MediaPlayerScreen() {
  const styles = useStyles(stylesUpdater);
  const params = useRouteParams<AppRoutes.MediaPlayer>();
  return (
    <ZorvanScreenContainer
      testID="screen_media_player"
      style={styles.screen}
      menuState={STBMenuState.Hidden}
      allowedOrientations="all"
      hideMobileMenu
      safeAreaDisabled
    >
      <MediaPlayerComponent source={params.source} wish={params} />
    </ZorvanScreenContainer>
  );
}
