import type { ReactNode } from 'react';
import { dimensions } from '../../foundation/dimensions';
import { View } from '../../foundation/elements/View';
import { TextType } from '../../foundation/text/TextType';
import { createStyles } from '../../foundation/theme/createStyles';
import { Icon } from '../icon/Icon';
import type { IconType } from '../icon/IconType';
import { ZorvanText } from '../text/ZorvanText';

export interface NoticeTexts {
  readonly icon?: IconType;
  readonly title?: string;
  readonly message?: string;
  /** Small print, such as an error code. */
  readonly subtitle?: string;
}

const { margins } = dimensions;

// No colours: it also stands in place of a picture, where the ground is black under every styling.
const styles = createStyles({
  icon: { alignItems: 'center', marginBottom: margins.xLarge },
  title: { textAlign: 'center' },
  message: { textAlign: 'center', textWrap: 'balance', marginTop: margins.medium },
  subtitle: { textAlign: 'center', marginTop: margins.large },
});

/** What a popup or an error page says, in one centred column. */
export function Notice({ icon, title, message, subtitle, children }: NoticeTexts & { readonly children?: ReactNode }) {
  return (
    <View>
      {icon && (
        <View style={styles.icon}>
          <Icon type={icon} size={dimensions.icon.xxxLarge} color="currentColor" />
        </View>
      )}
      {title ? (
        <ZorvanText textType={TextType.DialogTitle} style={styles.title} testID="popup_title">
          {title}
        </ZorvanText>
      ) : null}
      {message ? (
        <ZorvanText textType={TextType.DialogMessage} style={styles.message} testID="popup_message_1">
          {message}
        </ZorvanText>
      ) : null}
      {subtitle ? (
        <ZorvanText textType={TextType.ErrorCode} style={styles.subtitle} testID="popup_subtitle">
          {subtitle}
        </ZorvanText>
      ) : null}
      {children}
    </View>
  );
}
