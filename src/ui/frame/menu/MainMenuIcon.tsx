import { memo } from 'react';
import { dimensions } from '../../foundation/dimensions';
import { Icon } from '../../kit/icon/Icon';
import { ZorvanImage } from '../../kit/images/ZorvanImage';
import type { MenuIcon } from './menuIcons';
import { MenuIconType } from './menuIcons';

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
  if (source?.type === MenuIconType.Uri) {
    return (
      <ZorvanImage source={source.iconSet[name]} style={{ width: iconSize, height: iconSize, objectFit: 'contain' }} />
    );
  }
  return source?.iconSet ? <Icon type={source.iconSet[name]} size={iconSize} color={iconColor} /> : null;
});
