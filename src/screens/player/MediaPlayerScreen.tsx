import type { AppRoutes } from '../../core/AppRoutes';
import { MediaType } from '../../model/media/mediaTypes';
import { STBMenuState } from '../../ui/foundation/navigation/STBMenuState';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { LaterInactivityPopup } from '../../ui/frame/inactivity/LaterInactivityPopup';
import { useInactivityListener } from '../../ui/frame/inactivity/useInactivityListener';
import { useNavigation, useRouteParams } from '../../ui/frame/navigation/useNavigation';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { MediaPlayerComponent } from './MediaPlayerComponent';
import { useRouteMedia } from './useRouteMedia';

const stylesUpdater = new LaterStylesUpdater(({ playerScreen }) =>
  createStyles({ screen: { overflow: 'hidden', color: 'white', backgroundColor: playerScreen.background } }),
);

/** Plays everything that is not watched live, and closes at its end. */
export function MediaPlayerScreen() {
  const styles = useStyles(stylesUpdater);
  const params = useRouteParams<AppRoutes.MediaPlayer>();
  const routeMedia = useRouteMedia(params);
  const { goBack } = useNavigation();
  const { isScreenFocused } = useIsScreenFocused();
  // Whoever has fallen asleep finds the place again.
  useInactivityListener(() => goBack(), isScreenFocused);
  return (
    <ZorvanScreenContainer
      testID={getTestIDForMediaType(params.source?.getType() ?? params.sourceType)}
      style={styles.screen}
      menuState={STBMenuState.Hidden}
      allowedOrientations="all"
      hideMobileMenu
      safeAreaDisabled
    >
      {routeMedia && <MediaPlayerComponent {...routeMedia} />}
      <LaterInactivityPopup />
    </ZorvanScreenContainer>
  );
}

function getTestIDForMediaType(type?: MediaType): string {
  if (type === MediaType.Recording) return 'screen_pvr_player';
  return type === MediaType.Title ? 'screen_vod_player' : 'screen_media_player';
}
