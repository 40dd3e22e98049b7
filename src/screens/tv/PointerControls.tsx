import { memo } from 'react';
import { useTranslation } from '../../i18n/useTranslation';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { transparent } from '../../ui/foundation/theme/color';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { Icon } from '../../ui/kit/icon/Icon';
import { IconType } from '../../ui/kit/icon/IconType';
import { Tooltip } from '../../ui/kit/Tooltip';
import type { ZapStep } from '../player/tune/findNeighbour';

const stylesUpdater = new LaterStylesUpdater(({ defaultColors, tvScreen }) =>
  createStyles({
    row: { flexDirection: 'row', pointerEvents: 'box-none' },
    spacer: { flex: 1, pointerEvents: 'none' },
    between: { width: dimensions.margins.large },
    button: {
      width: dimensions.buttons.icon,
      height: dimensions.buttons.icon,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: dimensions.radius.max,
      borderWidth: 1,
      borderColor: transparent(defaultColors.text, dimensions.opacity.xxlow),
      backgroundColor: tvScreen.overlay.shade,
      cursor: 'pointer',
      touchAction: 'manipulation',
    },
  }),
);

interface Props {
  readonly onBack?: () => void;
  readonly onZap: (step: ZapStep) => void;
}

/** For finger and mouse. The focus never comes here: on the remote control each of them has a key. */
export const PointerControls = memo(function PointerControls({ onBack, onZap }: Props) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const renderButton = (testID: string, label: string, icon: IconType, onPress: () => void) => (
    <Tooltip isBelow text={label}>
      <View role="button" tabIndex={-1} aria-label={label} testID={testID} style={styles.button} onClick={onPress}>
        <Icon type={icon} />
      </View>
    </Tooltip>
  );
  return (
    <View style={styles.row}>
      {onBack && renderButton('button_back', t('common.back'), IconType.BackMobile, onBack)}
      <View style={styles.spacer} />
      {renderButton('button_channel_down', t('tvScreen.channelDown'), IconType.SlimArrowDown, () => onZap(-1))}
      <View style={styles.between} />
      {renderButton('button_channel_up', t('tvScreen.channelUp'), IconType.SlimArrowUp, () => onZap(1))}
    </View>
  );
});
