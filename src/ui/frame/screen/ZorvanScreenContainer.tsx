import { NavigationContext } from '@react-navigation/core';
import { useContext } from 'react';
import { isBigScreen, isMobile } from '../../../platform/flags';
import { STBMenuContext } from '../../foundation/navigation/useSTBMenu';
import { defaultStyles } from '../../foundation/theme/createStyles';
import { BackLayer } from '../../kit/input/BackLayer';
import { useBackPressCapture } from '../../kit/input/useBackPressCapture';
import type { BackPress } from '../../kit/input/ZorvanBackHandler';
import { BackgroundType } from './BackgroundType';
import {
  BigScreenHeader,
  LiveChatRequest,
  MobileHeader,
  OperatorLogo,
  OrientationManager,
  SplashBackground,
} from './frameParts';
import { PictureInPictureGuard } from './PictureInPictureGuard';
import type { ScreenProps } from './screenProps';
import { useMenuState } from './useMenuState';
import { useScreenVisit } from './useScreenVisit';
import { ZorvanSafeAreaView } from './ZorvanSafeAreaView';

/**
 * The frame that every full screen draws itself in. It ties the screen to the menus, to Back and to those who follow
 * where the viewer is.
 */
export function ZorvanScreenContainer({
  children,
  style,
  testID,
  menuState,
  embedded = false,
  mobileHeaderProps,
  showMobileHeader = true,
  bigScreenHeaderProps,
  showBigScreenHeader = false,
  showOperatorLogo = false,
  showLiveChat = false,
  allowedOrientations,
  initialOrientation,
  backgroundType = BackgroundType.AppBackground,
  safeAreaDisabled,
  ...props
}: ScreenProps) {
  const isAwaitingMenu = useMenuState(menuState, !embedded);
  useScreenVisit(props);
  const menu = useContext(STBMenuContext);
  const navigation = useContext(NavigationContext);
  // The navigators close the screen if nobody takes the press.
  const onBack = ({ isByKey }: BackPress) => {
    if (props.onBackButtonPressed?.()) return true;
    if (!isByKey || props.popStackOnBack || menu?.isMenuFocused() !== false) return false;
    return menu.focusMenu(navigation?.canGoBack() === false);
  };
  useBackPressCapture(onBack, !embedded, BackLayer.Frame);
  return (
    <ZorvanSafeAreaView
      testID={testID}
      disabled={safeAreaDisabled}
      style={[style, isAwaitingMenu && defaultStyles.transparent]}
    >
      {backgroundType === BackgroundType.SplashBackground && <SplashBackground />}
      {OrientationManager && !embedded && (
        <OrientationManager allowedOrientations={allowedOrientations} initialOrientation={initialOrientation} />
      )}
      {isBigScreen && showBigScreenHeader && bigScreenHeaderProps && <BigScreenHeader {...bigScreenHeaderProps} />}
      {isMobile && showMobileHeader && mobileHeaderProps && (
        <PictureInPictureGuard>
          <MobileHeader {...mobileHeaderProps} />
        </PictureInPictureGuard>
      )}
      {children}
      {showOperatorLogo && <OperatorLogo />}
      {LiveChatRequest && <LiveChatRequest isOffered={showLiveChat} isNested={embedded} />}
    </ZorvanSafeAreaView>
  );
}
