import type { ReactNode } from 'react';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { Logo } from '../../ui/frame/brand/Logo';
import type { Action } from '../../ui/kit/modal/ActionRow';
import { ActionRow } from '../../ui/kit/modal/ActionRow';
import type { NoticeTexts } from '../../ui/kit/modal/Notice';
import { Notice } from '../../ui/kit/modal/Notice';

const { margins, screen, popup, logo } = dimensions;

const styles = createStyles({
  page: { flex: 1, alignItems: 'center', overflowY: 'auto', paddingHorizontal: margins.xxLarge },
  logo: { marginTop: screen.container.paddingTop + margins.xLarge },
  // Centred by margins, so that a low window can still scroll to its top.
  notice: { width: '100%', maxWidth: popup.width, marginVertical: 'auto', paddingVertical: margins.xxLarge },
});

interface Props extends NoticeTexts {
  readonly actions: readonly Action[];
  readonly hasLogo?: boolean;
  /** Below the ways on. */
  readonly children?: ReactNode;
}

/** Fills the screen with what went wrong and the ways on. */
export function ErrorPage({ actions, hasLogo = true, children, ...texts }: Props) {
  return (
    <View testID="screen_app_error" style={styles.page}>
      {hasLogo && (
        <View style={styles.logo}>
          <Logo height={logo.default.height} />
        </View>
      )}
      <View role="alert" style={styles.notice}>
        <Notice {...texts}>
          <ActionRow actions={actions} />
          {children}
        </Notice>
      </View>
    </View>
  );
}
