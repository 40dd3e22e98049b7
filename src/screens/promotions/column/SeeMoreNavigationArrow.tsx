import { memo } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions, motion } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { transparent } from '../../../ui/foundation/theme/color';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

const { margins, radius, icon, opacity } = dimensions;
const WIDTH = 260;

const stylesUpdater = new LaterStylesUpdater(({ seeMoreNavigationArrow, backgroundGradient }) => ({
  ...createStyles({
    pill: {
      position: 'absolute',
      bottom: margins.large,
      start: '50%',
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      width: WIDTH,
      marginStart: -WIDTH / 2,
      paddingVertical: margins.small,
      borderRadius: radius.max,
      backgroundColor: transparent(backgroundGradient.start, opacity.xxhigh),
      pointerEvents: 'none',
    },
    label: { marginEnd: margins.small, color: seeMoreNavigationArrow.text },
  }),
  iconColor: seeMoreNavigationArrow.icon,
}));

/** Tells that there are rows below the screen. A plate of its own keeps it apart from the titles that it lies over. */
export const SeeMoreNavigationArrow = memo(function SeeMoreNavigationArrow({ visible }: { readonly visible: boolean }) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const fade = { opacity: visible ? 1 : 0, transitionProperty: 'opacity', transitionDuration: `${motion.regularMs}ms` };
  return (
    <View style={[styles.pill, fade]} testID="see_more_arrow">
      <ZorvanText textType={TextType.SeeMoreNavigationArrow} style={styles.label}>
        {t('common.seeMore')}
      </ZorvanText>
      <Icon type={IconType.SlimArrowDown} size={icon.small} color={styles.iconColor} />
    </View>
  );
});
