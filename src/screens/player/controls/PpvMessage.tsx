import type { ReactNode } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { isMobile, isPhone } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useScreenInfo } from '../../../ui/foundation/navigation/useScreenInfo';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

const { margins, opacity } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ overlayMediaDetails }) =>
  createStyles({
    column: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: '15%' },
    /** Clear of the title above. */
    lowered: { paddingTop: margins.xxxLarge },
    icon: { opacity: opacity.low },
    text: { marginTop: margins.medium, color: overlayMediaDetails.text.focused, textAlign: 'center' },
    children: { marginTop: margins.xxLarge },
  }),
);

interface Props {
  /** The picture has no room for an icon above the texts. */
  readonly isSmall?: boolean;
  readonly children?: ReactNode;
}

/** Stands where an event would play that the viewer hasn't bought. A phone or tablet held upright has room for less. */
export function PpvMessage({ isSmall = isPhone, children }: Props) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const { orientation } = useScreenInfo();
  const isNarrow = isMobile && orientation.isPortrait;
  const [headerType, messageType] = isNarrow
    ? [TextType.PpvPaywallHeaderPortrait, undefined]
    : [TextType.PpvPaywallHeaderLandscape, TextType.PpvPaywallMessageLandscape];
  return (
    <View testID="ppv_message" style={[styles.column, isSmall && !isNarrow && styles.lowered]}>
      {(isNarrow || !isSmall) && (
        <View style={styles.icon}>
          <Icon type={IconType.BuyPpv} size={isNarrow ? 90 : 130} />
        </View>
      )}
      <ZorvanText textType={headerType} style={styles.text}>
        {t('ppv.paywallHeader')}
      </ZorvanText>
      {messageType && (
        <ZorvanText textType={messageType} style={styles.text}>
          {t('ppv.paywallMessage')}
        </ZorvanText>
      )}
      {!isNarrow && children && <View style={styles.children}>{children}</View>}
    </View>
  );
}
