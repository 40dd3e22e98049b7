import { createElement, memo } from 'react';
import { dimensions } from '../../foundation/dimensions';
import { useRtl } from '../../foundation/hooks/useRtl';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { Spinner } from '../Spinner';
import { IconType } from './IconType';
import { isBidirectionalIcon } from './isBidirectionalIcon';
import { useDrawing } from './useDrawing';

export interface IconProps {
  readonly type: IconType;
  readonly size?: number;
  readonly color?: string;
  /** For an icon over a picture. */
  readonly shadow?: boolean;
  /** For an arrow that means a side of the screen, not a direction of reading. */
  readonly ignoreRtl?: boolean;
}

const stylesUpdater = new StylesUpdater(({ defaultColors }) => ({
  color: defaultColors.icon,
  shadow: `drop-shadow(0 0 ${dimensions.shadows.small}px ${defaultColors.iconShadow})`,
}));

/** On the drawings' grid. Lines that grew with the size would make a page's large symbol look clumsy. */
function getStrokeWidth(size: number): number {
  return Math.max(1, Math.min(2, 15 / Math.sqrt(size)));
}

function DrawnIcon({ type, size = dimensions.icon.medium, color, shadow, ignoreRtl }: IconProps) {
  const styles = useStyles(stylesUpdater);
  const drawing = useDrawing(type);
  const isMirrored = useRtl() && !ignoreRtl && isBidirectionalIcon(type);
  return (
    <svg
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill="none"
      stroke="currentColor"
      strokeWidth={getStrokeWidth(size)}
      strokeLinecap="round"
      strokeLinejoin="round"
      aria-hidden="true"
      data-icon={type}
      style={{
        flexShrink: 0,
        color: color ?? styles.color,
        filter: shadow ? styles.shadow : undefined,
        transform: isMirrored ? 'scaleX(-1)' : undefined,
      }}
    >
      {Array.isArray(drawing)
        ? drawing.map(([tag, attributes], key) => createElement(tag, { ...attributes, key }))
        : drawing && createElement(drawing)}
    </svg>
  );
}

/** A square of `size`, also while its drawing is still on the way. */
export const Icon = memo(function Icon(props: IconProps) {
  const { type, size = dimensions.icon.medium, color } = props;
  return type === IconType.Loading ? <Spinner size={size} color={color} /> : <DrawnIcon {...props} />;
});
