import { memo } from 'react';
import { dimensions } from '../../foundation/dimensions';
import type { StyleProp } from '../../foundation/elements/style';
import { View } from '../../foundation/elements/View';
import { createStyles, defaultStyles } from '../../foundation/theme/createStyles';
import { Interactive } from '../Interactive';
import { Icon } from '../icon/Icon';
import { IconType } from '../icon/IconType';
import { RadialGradientView } from '../images/RadialGradientView';
import { Direction } from '../input/nativeActions';
import { useHover } from '../input/useHover';

export type NavArrowInsets = { readonly [Edge in 'left' | 'right' | 'top' | 'bottom']?: number };

export interface NavArrowProps {
  /** As read: in a right-to-left layout `Left` sits at the right edge, and points there. */
  readonly direction: Direction;
  readonly width?: number;
  readonly height?: number;
  readonly insets?: NavArrowInsets;
  /** Of the background; the icon is always opaque. */
  readonly opacity?: number;
  readonly hoverOpacity?: number;
  readonly iconSize?: number;
  readonly iconTypes?: Partial<Record<Direction, IconType>>;
  readonly backgroundColor?: string;
  /** A glow in place of the plain fill. */
  readonly showGradientBackground?: boolean;
  readonly gradientOffsets?: Partial<Record<Direction, number | string>>;
  readonly gradientScale?: number;
  readonly disabled?: boolean;
  readonly onPress?: () => void;
  readonly style?: StyleProp;
}

export const defaultIconTypes: Readonly<Record<Direction, IconType>> = {
  [Direction.Left]: IconType.ArrowLeftBold,
  [Direction.Right]: IconType.ArrowRightBold,
  [Direction.Up]: IconType.ArrowUpBold,
  [Direction.Down]: IconType.ArrowDownBold,
};

const EDGES = {
  [Direction.Left]: { inset: 'left', side: 'start' },
  [Direction.Right]: { inset: 'right', side: 'end' },
  [Direction.Up]: { inset: 'top', side: 'top' },
  [Direction.Down]: { inset: 'bottom', side: 'bottom' },
} as const;

const styles = createStyles({
  frame: { position: 'absolute', alignItems: 'center', justifyContent: 'center' },
  area: { flex: 1, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
});

/** Pages a list for the pointer. The remote control's focus never comes to it. */
export const NavArrow = memo(function NavArrow({ disabled, ...props }: NavArrowProps) {
  // The hover goes with it: an element that is taken away never hears the pointer leave.
  return disabled ? null : <ShownArrow {...props} />;
});

function ShownArrow({
  direction,
  width,
  height,
  insets,
  opacity = 1,
  hoverOpacity = opacity,
  iconSize = dimensions.icon.xsmall,
  iconTypes,
  backgroundColor = 'transparent',
  showGradientBackground,
  gradientOffsets,
  gradientScale = 1,
  onPress,
  style,
}: NavArrowProps) {
  const { hovered, onHoverStateChanged } = useHover();
  const { inset, side } = EDGES[direction];
  const shownOpacity = hovered ? hoverOpacity : opacity;
  return (
    <View style={[styles.frame, { width, height, [side]: insets?.[inset] ?? 0 }, style]}>
      {showGradientBackground ? (
        <View style={[defaultStyles.fill, { [side]: gradientOffsets?.[direction] ?? 0 }]}>
          <RadialGradientView
            scaleX={gradientScale}
            scaleY={gradientScale}
            colors={[
              { color: backgroundColor, location: 0.5, opacity: shownOpacity },
              { color: backgroundColor, location: 0.8, opacity: shownOpacity / 2 },
              { color: 'transparent', location: 1, opacity: 0 },
            ]}
          />
        </View>
      ) : (
        <View style={[defaultStyles.fill, { backgroundColor, opacity: shownOpacity }]} />
      )}
      <Interactive
        mouseOnly
        testID={`button_arrow_${direction}`}
        style={styles.area}
        onHoverIn={() => onHoverStateChanged(true)}
        onHoverOut={() => onHoverStateChanged(false)}
        onPress={onPress}
      >
        <Icon type={iconTypes?.[direction] ?? defaultIconTypes[direction]} size={iconSize} />
      </Interactive>
    </View>
  );
}
