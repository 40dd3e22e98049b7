/*
 * Runs the bottom tab bar inside a real navigator, so that its state, descriptors and events come
 * from the navigation library instead of hand-made props. The tab table becomes screens with label
 * options, the tab router turns them into state, and the navigator draws the current page above
 * the bar. The pages also put blurred content over text, and one sends a button through the bar's
 * portal.
 */
import type { ParamListBase, TabActionHelpers, TabNavigationState, TabRouterOptions } from '@react-navigation/core';
import {
  BaseNavigationContainer,
  createNavigatorFactory,
  TabRouter,
  useNavigationBuilder,
} from '@react-navigation/core';
import type { ReactNode } from 'react';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { builtInPalette } from '../../../ui/foundation/theme/palette';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { BlurView } from '../../../ui/kit/menus/BlurView';
import { BottomTabBar } from '../../../ui/kit/menus/BottomTabBar';
import { bottomTabBarPortalName } from '../../../ui/kit/menus/tabBarPortals';
import type { TabEventMap, TabOptions } from '../../../ui/kit/menus/tabBarProps';
import { BlackPortal } from '../../../ui/kit/modal/portals/namedPortals';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { longText } from '../sampleTexts';

/**
 * Key order is tab order, and each key serves as both route name and visible label.
 */
const TABS = {
  Home: IconType.HomeSidebar,
  Guide: IconType.EpgSidebar,
  Search: IconType.SearchSidebar,
  More: IconType.Menu,
};

const styles = createStyles({
  label: { alignItems: 'center' },
  idle: { opacity: dimensions.opacity.high },
  page: { flex: 1, padding: 16, backgroundColor: builtInPalette.background2 },
  blur: { position: 'absolute', top: 60, left: 40, right: 40, padding: 24, borderRadius: 12 },
  filter: { marginBottom: 12 },
});

/**
 * The builder reads the `Screen` elements from `children` and returns one descriptor per route.
 * The bar receives the same `state` and `descriptors` as the page lookup, so the two agree on the
 * current tab.
 */
function TabNavigator({ children }: { readonly children: ReactNode }) {
  const { NavigationContent, state, descriptors, navigation } = useNavigationBuilder<
    TabNavigationState<ParamListBase>,
    TabRouterOptions,
    TabActionHelpers<ParamListBase>,
    TabOptions,
    TabEventMap
  >(TabRouter, { children });
  // Just the route at `state.index` is rendered, so the other pages are not mounted. The
  // empty-string fallback satisfies the optional lookup, and a missing descriptor draws nothing.
  return (
    <NavigationContent>
      {descriptors[state.routes[state.index]?.key ?? '']?.render()}
      <BottomTabBar state={state} descriptors={descriptors} navigation={navigation} />
    </NavigationContent>
  );
}

const { Navigator, Screen } = createNavigatorFactory(TabNavigator)();

/**
 * The long text gives the blur something to cover. The Filter button is mounted with the Guide
 * page, so it leaves the portal when another tab is chosen.
 */
function Page({ route }: { readonly route: { readonly name: string } }) {
  return (
    <View style={styles.page}>
      <ZorvanText>{longText}</ZorvanText>
      <BlurView style={styles.blur}>
        <ZorvanText testID="page">{route.name}</ZorvanText>
      </BlurView>
      {route.name === 'Guide' && (
        <BlackPortal name={bottomTabBarPortalName}>
          <ZorvanButton text="Filter" style={styles.filter} onPress={action('filter')} />
        </BlackPortal>
      )}
    </View>
  );
}

/**
 * The label is a function because its look depends on `focused`: the idle opacity applies to the
 * tabs that are not current.
 */
const optionsOf = (name: string, icon: IconType): TabOptions => ({
  tabBarLabel: ({ focused }) => (
    <View style={[styles.label, !focused && styles.idle]}>
      <Icon type={icon} size={dimensions.icon.small} />
      <ZorvanText textType={TextType.MobileTabBarLabel}>{name}</ZorvanText>
    </View>
  ),
});

function Tabs() {
  return (
    <BaseNavigationContainer>
      <Navigator>
        {Object.entries(TABS).map(([name, icon]) => (
          <Screen key={name} name={name} component={Page} options={optionsOf(name, icon)} />
        ))}
      </Navigator>
    </BaseNavigationContainer>
  );
}

export default defineStories({ component: Tabs, args: {}, stories: { Default: {} } });
