import type { ReactNode } from 'react';
import { mw } from '../../core/mw';
import { useTranslation } from '../../i18n/useTranslation';
import { appConfig } from '../../platform/appConfig';
import { isBigScreen, isMobile } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { STBMenuState } from '../../ui/foundation/navigation/STBMenuState';
import { size } from '../../ui/foundation/scales';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { Logo } from '../../ui/frame/brand/Logo';
import { useIsStackScreen } from '../../ui/frame/navigation/useIsStackScreen';
import { BackgroundType } from '../../ui/frame/screen/BackgroundType';
import type { ScreenProps } from '../../ui/frame/screen/screenProps';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { FocusParent } from '../../ui/kit/focus/FocusParent';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { LoginErrorNotification } from './LoginErrorNotification';

interface LoginPageProps extends Pick<ScreenProps, 'showLiveChat' | 'showMobileHeader'> {
  readonly testID: string;
  /** False for a form that needs all of the height. */
  readonly hasLogo?: boolean;
  /** Among the children is a list that scrolls by itself, and leaves all others on a big screen. */
  readonly hasList?: boolean;
  /** By default a welcome. Without any the page has neither subtitle nor errors, and its column stands in the middle. */
  readonly title?: string;
  readonly subtitle?: ReactNode;
  /** Takes the place of the subtitle, so that nothing else moves. */
  readonly errorMessage?: string;
  /** A second way of signing in. It takes the place of the brand's artwork. */
  readonly aside?: ReactNode;
  /** The operator's picture, in place of the brand's artwork. */
  readonly poster?: ReactNode;
  readonly children?: ReactNode;
}

const { margins, inputs, logo, overscan } = dimensions;

const stylesUpdater = new StylesUpdater((colors) =>
  createStyles({
    // A desktop's window may be too low for it.
    page: {
      flex: 1,
      overflowY: 'auto',
      ...(isBigScreen
        ? { flexDirection: 'row', paddingHorizontal: margins.huge + margins.xLarge }
        : { alignItems: 'center', paddingHorizontal: margins.xxLarge }),
    },
    // Centred by margins, so that it can still scroll to its top when the keyboard takes half of the screen.
    column: {
      width: '100%',
      maxWidth: inputs.width.login,
      marginVertical: 'auto',
      paddingVertical: size(overscan.vertical, margins.xxxLarge),
    },
    fitted: { maxHeight: isBigScreen ? '100%' : undefined },
    centred: { marginHorizontal: 'auto' },
    belowPoster: isBigScreen ? {} : { marginBottom: 0 },
    aside: isBigScreen
      ? {
          flex: 1,
          justifyContent: 'center',
          marginVertical: margins.huge,
          marginStart: margins.xxxxLarge,
          paddingStart: margins.xxxxLarge,
          borderStartWidth: 2,
          borderColor: colors.externalLogin.separator,
        }
      : { width: '100%', maxWidth: inputs.width.login, marginBottom: margins.xxxLarge },
    logo: { alignItems: 'flex-start', marginBottom: size(margins.xLarge, margins.xxxLarge) },
    // A big screen has room beside the column, and none below it for a second line.
    title: { color: colors.loginScreen.text, marginEnd: size(-240, 0) },
    notice: { minHeight: size(80, 56), marginTop: margins.small },
    subtitle: { color: colors.defaultColors.secondaryText },
  }),
);

/** The brand and the welcome that every way of signing in stands under. */
export function LoginPage({
  testID,
  hasLogo = true,
  hasList,
  title,
  subtitle,
  errorMessage = '',
  aside,
  poster,
  showLiveChat,
  showMobileHeader,
  children,
}: LoginPageProps) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const isStackScreen = useIsStackScreen();
  const heading = title ?? t('credentials.title');
  // On a big screen a column in the middle would stand over it.
  const hasRoom = isMobile || heading !== '';
  const hasArtwork = appConfig.showCredentialsScreenSplashBackground && hasRoom && !aside && !poster;
  return (
    <ZorvanScreenContainer
      testID={testID}
      backgroundType={hasArtwork ? BackgroundType.SplashBackground : BackgroundType.AppBackground}
      // It has a logo of its own, and little in the menu works before the sign-in, but on a launcher.
      menuState={mw.configuration.isLauncher ? STBMenuState.Above : STBMenuState.Hidden}
      // From the first screen Back leads to the menu, whose settings have the help and the legal texts.
      popStackOnBack={isStackScreen}
      showMobileHeader={showMobileHeader}
      mobileHeaderProps={isStackScreen ? {} : undefined}
      showLiveChat={showLiveChat}
      shouldUnblockIdleActionsOnAppear={false}
    >
      {!aside && poster}
      <View style={styles.page}>
        <FocusParent
          rememberLastFocused
          style={[
            styles.column,
            hasList && styles.fitted,
            Boolean(poster) && styles.belowPoster,
            !heading && styles.centred,
          ]}
        >
          {hasLogo && (
            <View style={styles.logo}>
              <Logo height={logo.credentials.height} />
            </View>
          )}
          {heading && (
            <>
              <ZorvanText role="heading" aria-level={1} textType={TextType.Title} style={styles.title}>
                {heading}
              </ZorvanText>
              <View style={styles.notice}>
                {!errorMessage && <Subtitle>{subtitle ?? t('credentials.subtitle')}</Subtitle>}
                {/* There before the message, or a screen reader wouldn't notice that one. */}
                <View role="alert">{errorMessage && <LoginErrorNotification message={errorMessage} />}</View>
              </View>
            </>
          )}
          {children}
        </FocusParent>
        {aside && <View style={styles.aside}>{aside}</View>}
      </View>
    </ZorvanScreenContainer>
  );
}

function Subtitle({ children }: { readonly children: ReactNode }) {
  const styles = useStyles(stylesUpdater);
  return typeof children === 'string' ? <ZorvanText style={styles.subtitle}>{children}</ZorvanText> : children;
}
