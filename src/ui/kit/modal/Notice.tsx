import type { ReactNode } from 'react';
import { dimensions } from '../../foundation/dimensions';
import { View } from '../../foundation/elements/View';
import { TextType } from '../../foundation/text/TextType';
import { createStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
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

const stylesUpdater = new StylesUpdater(({ popup }) =>
  createStyles({
    iconColor: popup.icon,
    icon: { alignItems: 'center', marginBottom: margins.xLarge },
    title: { color: popup.text, textAlign: 'center' },
    message: { color: popup.text, textAlign: 'center', textWrap: 'balance', marginTop: margins.medium },
    subtitle: { color: popup.subtitle, textAlign: 'center', marginTop: margins.large },
  }),
);

/** What a popup or an error page says, in one centred column. */
export function Notice({ icon, title, message, subtitle, children }: NoticeTexts & { readonly children?: ReactNode }) {
  const styles = useStyles(stylesUpdater);
  return (
    <View>
      {icon && (
        <View style={styles.icon}>
          <Icon type={icon} size={dimensions.icon.xxxLarge} color={styles.iconColor} />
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
