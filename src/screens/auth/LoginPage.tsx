import type { ReactNode } from 'react';
import { Logo } from '../../../packages/brand/Logo';
import { useTranslation } from '../../i18n/useTranslation';
import { isBigScreen } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { STBMenuState } from '../../ui/foundation/navigation/STBMenuState';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { BackgroundType } from '../../ui/frame/screen/BackgroundType';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { FocusParent } from '../../ui/kit/focus/FocusParent';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';

interface LoginPageProps {
  readonly testID: string;
  /** In place of the welcome. */
  readonly title?: string;
  /** A second way of signing in. It takes the place of the brand's artwork. */
  readonly aside?: ReactNode;
  readonly children: ReactNode;
}

const { margins, inputs, logo } = dimensions;

const stylesUpdater = new StylesUpdater((colors) =>
  createStyles({
    page: isBigScreen
      ? { flex: 1, flexDirection: 'row', paddingHorizontal: margins.huge + margins.xLarge }
      : { flex: 1, alignItems: 'center', overflowY: 'auto', paddingHorizontal: margins.xxLarge },
    // Centred by margins, so that it can still scroll to its top when the keyboard takes half of the screen.
    column: {
      width: '100%',
      maxWidth: inputs.width.login,
      maxHeight: isBigScreen ? '100%' : undefined,
      marginVertical: 'auto',
      paddingVertical: margins.xxxLarge,
    },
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
    logo: { alignItems: 'flex-start', marginBottom: margins.xxxLarge },
    title: { color: colors.loginScreen.text },
    subtitle: { color: colors.defaultColors.secondaryText, marginTop: margins.small, marginBottom: margins.small },
  }),
);

/** The brand and the welcome that every way of signing in stands under. */
export function LoginPage({ testID, title, aside, children }: LoginPageProps) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  return (
    <ZorvanScreenContainer
      testID={testID}
      backgroundType={aside ? BackgroundType.AppBackground : BackgroundType.SplashBackground}
      // It has a logo of its own, and nothing in the menu works before the sign-in.
      menuState={STBMenuState.Hidden}
      popStackOnBack
      shouldUnblockIdleActionsOnAppear={false}
    >
      <View style={styles.page}>
        <FocusParent rememberLastFocused style={styles.column}>
          <View style={styles.logo}>
            <Logo height={logo.credentials.height} />
          </View>
          <ZorvanText role="heading" aria-level={1} textType={TextType.Title} style={styles.title}>
            {title ?? t('credentials.title')}
          </ZorvanText>
          {title === undefined && <ZorvanText style={styles.subtitle}>{t('credentials.subtitle')}</ZorvanText>}
          {children}
        </FocusParent>
        {aside && <View style={styles.aside}>{aside}</View>}
      </View>
    </ZorvanScreenContainer>
  );
}
