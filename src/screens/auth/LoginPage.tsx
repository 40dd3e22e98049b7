import type { ReactNode } from 'react';
import { isBigScreen } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { useRtl } from '../../ui/foundation/hooks/useRtl';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { FocusParent } from '../../ui/kit/focus/FocusParent';
import { useFocusParent } from '../../ui/kit/focus/useFocusParent';
import { Direction } from '../../ui/kit/input/nativeActions';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { LoginErrorNotification } from './LoginErrorNotification';
import type { LoginFrameProps } from './LoginFrame';
import { LoginFrame, LoginLogo } from './LoginFrame';

interface LoginPageProps extends Omit<LoginFrameProps, 'hasArtwork' | 'style'> {
  /** False for a form that needs all of the height. */
  readonly hasLogo?: boolean;
  /** Among the children is a list that scrolls by itself, and leaves all others on a big screen. */
  readonly hasList?: boolean;
  readonly title?: string;
  readonly subtitle?: string;
  /** Empty while there is none. Without it the page keeps no room for errors. */
  readonly errorMessage?: string;
  /** A second way of signing in, beside the children. */
  readonly aside?: ReactNode;
  /** Below both. */
  readonly menu?: ReactNode;
}

const { margins, inputs } = dimensions;

const UP_AND_DOWN = [Direction.Up, Direction.Down];

const stylesUpdater = new StylesUpdater((colors) =>
  createStyles({
    fitted: isBigScreen ? { maxHeight: '100%' } : {},
    title: { color: colors.loginScreen.text, textAlign: 'center' },
    subtitle: { marginTop: margins.small, color: colors.defaultColors.secondaryText, textAlign: 'center' },
    ways: { flexDirection: 'row', flexShrink: 1, alignSelf: 'stretch' },
    way: { flex: 1, alignItems: 'center', justifyContent: 'center' },
    form: { flexShrink: 1, width: '100%', maxWidth: inputs.width.login },
    aside: { borderStartWidth: 2, borderColor: colors.externalLogin.separator },
  }),
);

/** The brand, a form in the middle, and what is wrong with it. */
export function LoginPage({
  hasLogo = true,
  hasList,
  title,
  subtitle,
  errorMessage,
  aside,
  menu,
  children,
  ...props
}: LoginPageProps) {
  const styles = useStyles(stylesUpdater);
  const towardsAside = useRtl() ? Direction.Left : Direction.Right;
  const [onAsideReady, focusAside] = useFocusParent();
  return (
    <LoginFrame {...props} hasArtwork={!aside} style={hasList && styles.fitted}>
      {hasLogo && <LoginLogo isHeading={!title} />}
      {title && (
        <ZorvanText role="heading" aria-level={1} textType={TextType.DialogTitle} style={styles.title}>
          {title}
        </ZorvanText>
      )}
      {subtitle && <ZorvanText style={styles.subtitle}>{subtitle}</ZorvanText>}
      <View style={styles.ways}>
        <FocusParent
          // The menu below may be nearer than what stands beside the form.
          trapFocus={Boolean(aside)}
          trapExitEdges={UP_AND_DOWN}
          onFocusTrapped={(direction) => direction === towardsAside && focusAside()}
          style={styles.way}
        >
          <View style={styles.form}>{children}</View>
        </FocusParent>
        {aside && (
          <FocusParent onReady={onAsideReady} style={[styles.way, styles.aside]}>
            {aside}
          </FocusParent>
        )}
      </View>
      {menu}
      {errorMessage !== undefined && <LoginErrorNotification message={errorMessage} />}
    </LoginFrame>
  );
}
