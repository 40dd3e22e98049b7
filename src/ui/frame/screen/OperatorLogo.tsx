import { NavigationRouteContext } from '@react-navigation/core';
import { useContext } from 'react';
import { dimensions } from '../../foundation/dimensions';
import { useExtraBottomHeight } from '../../foundation/navigation/bottomSpace';
import { size } from '../../foundation/scales';
import { createStyles } from '../../foundation/theme/createStyles';
import { ZorvanImage } from '../../kit/images/ZorvanImage';
import type { MenuRouteParams } from '../navigation/AppRouteParams';

const { margins, logo } = dimensions;

const styles = createStyles({
  logo: {
    ...logo.default,
    position: 'absolute',
    right: size(margins.xxxLarge, margins.xxLarge),
    objectFit: 'contain',
    pointerEvents: 'none',
  },
});

/** The logo that the item of the menu gave to the screen. */
export function OperatorLogo() {
  const params = useContext(NavigationRouteContext)?.params as MenuRouteParams | undefined;
  const uri = params?.operatorLogoUrl;
  const bottom = size(margins.xxxLarge, margins.large) + useExtraBottomHeight();
  return uri ? <ZorvanImage source={{ uri }} testID="operator_logo" style={[styles.logo, { bottom }]} /> : null;
}
