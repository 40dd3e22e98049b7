import { useContext } from 'react';
import { featureFlags } from '../../../core/featureFlags';
import {
  useIsChromecastRemoteControlVisible,
  useIsChromecastStatusBarVisible,
} from '../../foundation/ChromecastContext';
import { dimensions } from '../../foundation/dimensions';
import { View } from '../../foundation/elements/View';
import { useTabBarDimensions } from '../../foundation/navigation/bottomSpace';
import { TabBarContext } from '../../foundation/navigation/TabBarContext';
import { createStyles, defaultStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { WhitePortal } from '../modal/portals/namedPortals';
import { BlurView } from './BlurView';
import { TabButtons } from './TabButtons';
import { bottomTabBarBackgroundPortalName, bottomTabBarPortalName } from './tabBarPortals';
import type { TabBarProps } from './tabBarProps';

const stylesUpdater = new StylesUpdater(({ mainMenu }) =>
  createStyles({
    backgroundPortal: { ...defaultStyles.fill, pointerEvents: 'none' },
    portal: { position: 'absolute', left: 0, right: 0, alignItems: 'center', pointerEvents: 'box-none' },
    container: {
      position: 'absolute',
      left: 0,
      right: 0,
      bottom: 0,
      paddingTop: dimensions.tabBar.paddingTop,
    },
    background: { ...defaultStyles.fill, backgroundColor: mainMenu.background },
  }),
);

function MenuBackground() {
  const styles = useStyles(stylesUpdater);
  return featureFlags.blurInMobileMenu ? <BlurView style={defaultStyles.fill} /> : <View style={styles.background} />;
}

/** Lies over the lower edge of the screens, with two places above it that they can send their own controls to. */
export function BottomTabBar(props: TabBarProps) {
  const styles = useStyles(stylesUpdater);
  const { onChange } = useContext(TabBarContext);
  const chromecastVisible = [useIsChromecastStatusBarVisible(), useIsChromecastRemoteControlVisible()].includes(true);
  const { tabBarContainerHeight, portalContainerBottom } = useTabBarDimensions({ chromecastVisible });
  return (
    <>
      <View style={[styles.backgroundPortal, { bottom: tabBarContainerHeight }]}>
        <WhitePortal name={bottomTabBarBackgroundPortalName} />
      </View>
      <View style={[styles.portal, { bottom: portalContainerBottom }]}>
        <WhitePortal name={bottomTabBarPortalName} />
      </View>
      <View
        role="navigation"
        testID="menubar"
        style={[styles.container, { height: tabBarContainerHeight }]}
        onLayout={(layout) => onChange?.(layout)}
      >
        <MenuBackground />
        <TabButtons {...props} />
      </View>
    </>
  );
}
