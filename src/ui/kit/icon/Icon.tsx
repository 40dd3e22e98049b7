import { dimensions } from '../../foundation/dimensions';
import { useRtl } from '../../foundation/hooks/useRtl';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import type { IconType } from './IconType';
import { iconDrawings } from './iconDrawings';

interface IconProps {
  readonly type: IconType;
  readonly size?: number;
  readonly color?: string;
}

const colorUpdater = new StylesUpdater((colors) => colors.defaultColors.icon);

export function Icon({ type, size = dimensions.icon.medium, color }: IconProps) {
  const defaultColor = useStyles(colorUpdater);
  const { path, isBidirectional } = iconDrawings[type];
  const isMirrored = useRtl() && isBidirectional;
  return (
    <svg width={size} height={size} viewBox="0 0 24 24" aria-hidden="true" style={{ flexShrink: 0 }}>
      <path
        d={path}
        transform={isMirrored ? 'matrix(-1 0 0 1 24 0)' : undefined}
        fill="none"
        stroke={color ?? defaultColor}
        strokeWidth={2}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </svg>
  );
}
