import type { ComponentProps } from 'react';
import { mw } from '../../core/mw';
import { appConfig } from '../../platform/appConfig';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { STBMenuState } from '../../ui/foundation/navigation/STBMenuState';
import { size } from '../../ui/foundation/scales';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { Logo } from '../../ui/frame/brand/Logo';
import { useIsStackScreen } from '../../ui/frame/navigation/useIsStackScreen';
import { BackgroundType } from '../../ui/frame/screen/BackgroundType';
import type { ScreenProps } from '../../ui/frame/screen/screenProps';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { FocusParent } from '../../ui/kit/focus/FocusParent';

export interface LoginFrameProps
  extends Pick<ScreenProps, 'showLiveChat' | 'showMobileHeader'>,
    Pick<ComponentProps<typeof FocusParent>, 'children' | 'onInternalFocusUpdate' | 'style'> {
  readonly testID: string;
  /** The brand's, unless the page has a picture of its own. */
  readonly hasArtwork?: boolean;
}

const { margins, overscan, logo } = dimensions;

const styles = createStyles({
  // A desktop's window may be too low for it.
  page: { flex: 1, overflowY: 'auto' },
  // Centred by margins, so that it can still scroll to its top when the keyboard takes half of the screen.
  column: {
    alignItems: 'center',
    marginVertical: 'auto',
    paddingHorizontal: size(overscan.horizontal, margins.xxLarge),
    paddingVertical: size(overscan.vertical, margins.xxxLarge),
  },
  logo: { marginBottom: margins.xxLarge },
});

/** A centred column, which is all that a viewer without a session sees. `style` is the column's. */
export function LoginFrame({
  testID,
  hasArtwork = true,
  showLiveChat,
  showMobileHeader,
  style,
  ...props
}: LoginFrameProps) {
  const isStackScreen = useIsStackScreen();
  const isSplash = appConfig.showCredentialsScreenSplashBackground && hasArtwork;
  return (
    <ZorvanScreenContainer
      testID={testID}
      backgroundType={isSplash ? BackgroundType.SplashBackground : BackgroundType.AppBackground}
      // It has a logo of its own, and little in the menu works before the sign-in, but on a launcher.
      menuState={mw.configuration.isLauncher ? STBMenuState.Above : STBMenuState.Hidden}
      // From the first screen Back leads to the menu, whose settings have the help and the legal texts.
      popStackOnBack={isStackScreen}
      showMobileHeader={showMobileHeader}
      mobileHeaderProps={isStackScreen ? {} : undefined}
      showLiveChat={showLiveChat}
      shouldUnblockIdleActionsOnAppear={false}
    >
      <View style={styles.page}>
        <FocusParent rememberLastFocused {...props} style={[styles.column, style]} />
      </View>
    </ZorvanScreenContainer>
  );
}

/** The page's heading, where it has no other. */
export function LoginLogo({ isHeading }: { readonly isHeading: boolean }) {
  return (
    <View {...(isHeading && { role: 'heading', 'aria-level': 1 })} style={styles.logo}>
      <Logo height={logo.credentials.height} />
    </View>
  );
}
