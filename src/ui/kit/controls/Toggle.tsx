import { isBigScreen } from '../../../platform/flags';
import { dimensions, motion } from '../../foundation/dimensions';
import { View } from '../../foundation/elements/View';
import { useRtl } from '../../foundation/hooks/useRtl';
import type { TestProps } from '../../foundation/hooks/useTestID';
import { useTestID } from '../../foundation/hooks/useTestID';
import { createStyles, defaultStyles } from '../../foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../foundation/theme/StylesUpdater';
import { Interactive } from '../Interactive';
import { Icon } from '../icon/Icon';
import { IconType } from '../icon/IconType';
import { thumbSlop } from './thumbSlop';

export interface ToggleProps extends TestProps {
  readonly value?: boolean;
  /** The caller flips `value`. */
  readonly onPress?: () => void;
  readonly disabled?: boolean;
  readonly accessibilityLabel?: string;
  readonly height?: number;
  readonly width?: number;
  /** Of the focus ring, which lies within the height and the width. */
  readonly borderWidth?: number;
  readonly activeColor?: string;
  readonly inactiveColor?: string;
  readonly knobColor?: string;
}

const { toggleSwitch } = dimensions;
const ringWidth = isBigScreen ? toggleSwitch.focused.borderWidth : 0;

const dynamicStylesUpdater = new LaterStylesUpdater(({ toggleSwitch }) => toggleSwitch);

const round = { borderRadius: dimensions.radius.max };
const moving = {
  transitionProperty: 'transform, opacity',
  transitionDuration: `${motion.regularMs}ms`,
  transitionTimingFunction: 'linear',
};

const styles = createStyles({
  ring: round,
  track: { ...round, flex: 1, justifyContent: 'center' },
  knob: { ...round, ...moving },
  layer: { ...defaultStyles.fill, ...round, ...moving, alignItems: 'center', justifyContent: 'center' },
});

export function Toggle(props: ToggleProps) {
  const { value = false, height = toggleSwitch.height, width = toggleSwitch.width, borderWidth = ringWidth } = props;
  const colors = useStyles(dynamicStylesUpdater);
  const trackHeight = height - 2 * borderWidth;
  const knobSize = 0.8 * trackHeight;
  const travel = (width - height) * (useRtl() ? -1 : 1);
  const drawGlyph = (type: IconType, isShown: boolean) => (
    <View style={[styles.layer, !isShown && defaultStyles.transparent]}>
      <Icon type={type} size={0.5 * trackHeight} color={colors.icon} />
    </View>
  );

  return (
    <Interactive
      testID={useTestID(props, 'Toggle') ?? 'toggle'}
      role="switch"
      aria-checked={value}
      accessibilityLabel={props.accessibilityLabel}
      disabled={props.disabled}
      hitSlop={thumbSlop(height, width)}
      // The switch itself ends in line with the buttons above it.
      style={[styles.ring, { width, height, padding: borderWidth, marginEnd: -borderWidth }]}
      styleFocused={{ backgroundColor: colors.focused }}
      onPress={props.onPress}
    >
      <View style={[styles.track, { backgroundColor: props.inactiveColor ?? colors.notActive }]}>
        <View style={[styles.layer, { backgroundColor: props.activeColor ?? colors.active, opacity: Number(value) }]} />
        <View
          style={[
            styles.knob,
            { width: knobSize, height: knobSize, marginStart: 0.1 * trackHeight },
            { backgroundColor: props.knobColor ?? colors.knob, transform: `translateX(${value ? travel : 0}px)` },
          ]}
        >
          {drawGlyph(IconType.ToggleOff, !value)}
          {drawGlyph(IconType.ToggleOn, value)}
        </View>
      </View>
    </Interactive>
  );
}
