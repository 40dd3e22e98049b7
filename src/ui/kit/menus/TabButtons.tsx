import { TabActions } from '@react-navigation/core';
import { Fragment } from 'react';
import { dimensions } from '../../foundation/dimensions';
import { View } from '../../foundation/elements/View';
import { useSafeAreaInsetsFixed } from '../../foundation/hooks/useSafeAreaInsetsFixed';
import { TextType } from '../../foundation/text/TextType';
import { createStyles } from '../../foundation/theme/createStyles';
import { Interactive } from '../Interactive';
import { ZorvanText } from '../text/ZorvanText';
import type { TabBarProps, TabButtonProps } from './tabBarProps';

const styles = createStyles({
  tabBar: {
    flexDirection: 'row',
    justifyContent: 'center',
    height: dimensions.tabBar.actionsHeight,
    paddingHorizontal: dimensions.margins.small,
  },
  button: {
    flexGrow: 1,
    flexShrink: 1,
    // Beside long names a short one would lose all of its width.
    minWidth: '15%',
    maxWidth: '40%',
    alignItems: 'center',
    justifyContent: 'center',
  },
});

const drawPlainButton = ({ to, ...props }: TabButtonProps) => <Interactive {...props} />;

/** A button for each route of a tab navigator. Short names leave their room to the others, and none takes all of it. */
export function TabButtons({ state, descriptors, navigation }: TabBarProps) {
  const { left, right } = useSafeAreaInsetsFixed();
  return (
    <View role="tablist" style={[styles.tabBar, { marginHorizontal: Math.max(left, right) }]}>
      {state.routes.map(({ key, name }, index) => {
        const options = descriptors[key]?.options ?? {};
        const { title = name, tabBarLabel, tabBarButton = drawPlainButton } = options;
        const focused = index === state.index;
        const onPress = () => {
          const { defaultPrevented } = navigation.emit({ type: 'tabPress', target: key, canPreventDefault: true });
          // Without the parameters of the last visit, which would open the same thing there once more.
          if (!focused && !defaultPrevented) navigation.dispatch({ ...TabActions.jumpTo(name), target: state.key });
        };
        const children = tabBarLabel ? (
          tabBarLabel({ focused })
        ) : (
          <ZorvanText textType={TextType.MobileTabBarLabel} numberOfLines={1}>
            {title}
          </ZorvanText>
        );
        return (
          <Fragment key={key}>
            {tabBarButton({
              to: name,
              testID: options.tabBarButtonTestID,
              role: 'tab',
              'aria-selected': focused,
              style: styles.button,
              onPress,
              children,
            })}
          </Fragment>
        );
      })}
    </View>
  );
}
