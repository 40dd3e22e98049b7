import { memo } from 'react';
import { useLocalized } from '../../i18n/useLocalized';
import { useTranslation } from '../../i18n/useTranslation';
import { dimensions, motion } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { Icon } from '../../ui/kit/icon/Icon';
import { IconType } from '../../ui/kit/icon/IconType';
import { RadialGradientView } from '../../ui/kit/images/RadialGradientView';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';

const SIZE = 300;
/** The glow's centre lies near the edge of the screen. */
const BOTTOM = -75;

const stylesUpdater = new LaterStylesUpdater(({ seeMoreNavigationArrow }) => ({
  ...createStyles({
    area: {
      position: 'absolute',
      bottom: BOTTOM,
      start: '50%',
      width: SIZE,
      height: SIZE,
      marginStart: -SIZE / 2,
      alignItems: 'center',
      justifyContent: 'center',
      pointerEvents: 'none',
    },
    label: { marginBottom: dimensions.margins.large, color: seeMoreNavigationArrow.text },
  }),
  iconColor: seeMoreNavigationArrow.icon,
}));

const GLOW = [
  { color: 'black', location: 0, opacity: 0.6 },
  { color: 'transparent', location: 1, opacity: 0 },
];

/** Tells that there are rows below the screen. */
export const SeeMoreNavigationArrow = memo(function SeeMoreNavigationArrow({ visible }: { readonly visible: boolean }) {
  const { t } = useTranslation();
  const { toUpperCase } = useLocalized();
  const styles = useStyles(stylesUpdater);
  const fade = { opacity: visible ? 1 : 0, transitionProperty: 'opacity', transitionDuration: `${motion.regularMs}ms` };
  return (
    <View style={[styles.area, fade]} testID="see_more_arrow">
      <RadialGradientView colors={GLOW} />
      <ZorvanText textType={TextType.SeeMoreNavigationArrow} style={styles.label}>
        {toUpperCase(t('common.seeMore'))}
      </ZorvanText>
      <Icon type={IconType.SlimArrowDown} size={16} color={styles.iconColor} />
    </View>
  );
});
