import { memo } from 'react';
import { dimensions } from '../../foundation/dimensions';
import { Icon } from '../../kit/icon/Icon';
import type { MenuIcon } from './menuIcons';
import { MenuIconType } from './menuIcons';
import { OperatorPicture } from './OperatorPicture';

interface Props {
  readonly source?: MenuIcon;
  readonly isSelected?: boolean;
  readonly iconSize?: number;
  /** The operator's pictures have their own. */
  readonly iconColor?: string;
}

/** Nothing for an item that has no icon of either kind. */
export const MainMenuIcon = memo(function MainMenuIcon({
  source,
  isSelected = false,
  iconSize = dimensions.icon.medium,
  iconColor,
}: Props) {
  const name = isSelected ? 'active' : 'inactive';
  const builtIn = source?.type === MenuIconType.Uri ? source.builtIn : source?.iconSet;
  const icon = builtIn ? <Icon type={builtIn[name]} size={iconSize} color={iconColor} /> : null;
  if (source?.type !== MenuIconType.Uri) return icon;
  const style = { width: iconSize, height: iconSize, objectFit: 'contain' } as const;
  return <OperatorPicture url={source.iconSet[name].uri} style={style} fallback={icon} />;
});
