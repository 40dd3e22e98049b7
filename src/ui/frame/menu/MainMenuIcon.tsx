import { memo } from 'react';
import type { StyleProp } from '../../foundation/elements/style';
import { Icon } from '../../kit/icon/Icon';
import { ZorvanImage } from '../../kit/images/ZorvanImage';
import type { MenuIcon } from './menuIcons';
import { MenuIconType } from './menuIcons';

interface Props {
  readonly isSelected: boolean;
  readonly source?: MenuIcon;
  readonly iconSize?: number;
  readonly iconColor?: string;
  /** Of the operator's picture. */
  readonly style?: StyleProp;
}

/** Nothing for an item that has no icon of either kind. */
export const MainMenuIcon = memo(function MainMenuIcon({ isSelected, source, iconSize, iconColor, style }: Props) {
  const name = isSelected ? 'active' : 'inactive';
  if (source?.type === MenuIconType.Uri) return <ZorvanImage source={source.iconSet[name]} style={style} />;
  return source?.iconSet ? <Icon type={source.iconSet[name]} size={iconSize} color={iconColor} /> : null;
});
