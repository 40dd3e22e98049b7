import { useTranslation } from '../../../i18n/useTranslation';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

const { margins, radius, icon } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ notEntitledLabel }) =>
  createStyles({
    label: {
      flexDirection: 'row',
      alignItems: 'center',
      marginStart: margins.medium,
      // On a phone it begins a line of its own.
      marginTop: isBigScreen ? 0 : margins.small,
      paddingHorizontal: margins.medium,
      paddingVertical: margins.xsmall,
      borderRadius: radius.xLarge,
      backgroundColor: notEntitledLabel.background,
    },
    text: { marginStart: margins.small, color: notEntitledLabel.text },
    iconColor: notEntitledLabel.text,
  }),
);

/** Stands at the end of a line of facts, where it moves nothing when it comes or goes. */
export function NotEntitledLabel() {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.label}>
      <Icon type={IconType.Lock} size={isBigScreen ? icon.xxsmall : icon.xxxsmall} color={styles.iconColor} />
      <ZorvanText textType={TextType.LabelCondensed} style={styles.text}>
        {t('mediaDetails.notEntitled')}
      </ZorvanText>
    </View>
  );
}
