import type { AppRoutes } from '../../core/AppRoutes';
import { MediaType } from '../../model/media/mediaTypes';
import { STBMenuState } from '../../ui/foundation/navigation/STBMenuState';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { useRouteParams } from '../../ui/frame/navigation/useNavigation';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { MediaPlayerComponent } from './MediaPlayerComponent';
import { useRouteMedia } from './useRouteMedia';

const stylesUpdater = new LaterStylesUpdater(({ playerScreen }) =>
  createStyles({ screen: { overflow: 'hidden', backgroundColor: playerScreen.background } }),
);

/** Plays everything that is not watched live, and closes at its end. */
export function MediaPlayerScreen() {
  const styles = useStyles(stylesUpdater);
  const { source, sourceType } = useRouteParams<AppRoutes.MediaPlayer>();
  const routeMedia = useRouteMedia();
  return (
    <ZorvanScreenContainer
      testID={getTestIDForMediaType(source?.getType() ?? sourceType)}
      style={styles.screen}
      menuState={STBMenuState.Hidden}
      allowedOrientations="all"
      hideMobileMenu
      safeAreaDisabled
    >
      {routeMedia && <MediaPlayerComponent {...routeMedia} />}
    </ZorvanScreenContainer>
  );
}

function getTestIDForMediaType(type?: MediaType): string {
  if (type === MediaType.Recording) return 'screen_pvr_player';
  return type === MediaType.Title ? 'screen_vod_player' : 'screen_media_player';
}
