import type { DefaultNavigatorOptions, ParamListBase, StackNavigationState } from '@react-navigation/core';
import { StackRouter, useNavigationBuilder } from '@react-navigation/core';
import type { ReactNode } from 'react';
import { useContext } from 'react';
import { ScreenCoveredContext, ScreenFocusContext } from '../../ui/foundation/navigation/useIsScreenFocused';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { FocusLayer } from '../../ui/kit/focus/FocusParent';
import { useBackPressCapture } from '../../ui/kit/input/useBackPressCapture';
import { AppReloadErrorBoundary } from '../errors/AppReloadErrorBoundary';

type Props = DefaultNavigatorOptions<
  ParamListBase,
  string | undefined,
  StackNavigationState<ParamListBase>,
  object,
  Record<never, never>,
  unknown
>;

const styles = createStyles({
  // Still laid out, so that it keeps its scroll positions and returns without a layout.
  // Visibility restyles every element below, which must not hold up the screen that comes.
  covered: { opacity: 0, visibility: 'hidden', transitionProperty: 'visibility', transitionDelay: '1500ms' },
});

/** Shows the top screen of a stack. Those below stay mounted, and get their focus back where it was. */
export function StackNavigator(props: Props) {
  const { state, descriptors, navigation, NavigationContent } = useNavigationBuilder(StackRouter, props);
  return (
    <NavigationContent>
      {state.routes.map(({ key }, index) => (
        <Scene key={key} isFocused={index === state.index} onBack={index > 0 ? navigation.goBack : undefined}>
          {descriptors[key]?.render()}
        </Scene>
      ))}
    </NavigationContent>
  );
}

interface SceneProps {
  readonly isFocused: boolean;
  readonly onBack?: () => void;
  readonly children: ReactNode;
}

function Scene({ isFocused, onBack, children }: SceneProps) {
  const isStackFocused = useContext(ScreenFocusContext);
  const isStackCovered = useContext(ScreenCoveredContext);
  return (
    <ScreenFocusContext value={isFocused && isStackFocused}>
      <ScreenCoveredContext value={!isFocused || isStackCovered}>
        {onBack && <BackListener onBack={onBack} />}
        <FocusLayer active={isFocused} rememberLastFocused style={[defaultStyles.fill, !isFocused && styles.covered]}>
          <AppReloadErrorBoundary>{children}</AppReloadErrorBoundary>
        </FocusLayer>
      </ScreenCoveredContext>
    </ScreenFocusContext>
  );
}

/** Stands before the screen, and so registers before the screen's own listeners and is asked after them. */
function BackListener({ onBack }: { readonly onBack: () => void }) {
  useBackPressCapture(() => {
    onBack();
    return true;
  });
  return null;
}
