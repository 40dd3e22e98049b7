import { isMouseAvailable } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import type { StyleProp } from '../../../ui/foundation/elements/style';
import { useIsMenuCalled } from '../../../ui/foundation/navigation/useSTBMenu';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { useNavigation } from '../../../ui/frame/navigation/useNavigation';
import { PlayerButton } from './PlayerButton';
import { PlayerButtonType } from './playerButtonConfigs';

const { container } = dimensions.screen;

const styles = createStyles({
  corner: {
    position: 'absolute',
    top: container.paddingTop,
    start: container.paddingHorizontal,
    marginHorizontal: 0,
  },
});

/** The way out of a screen without a menu, for a mouse. Nothing where there is none, or no way back. */
export function PointerBack({ style }: { readonly style?: StyleProp }) {
  const navigation = useNavigation();
  const isMenuCalled = useIsMenuCalled();
  if (!isMouseAvailable || isMenuCalled || !navigation.canGoBack()) return null;
  return (
    <PlayerButton
      buttonType={PlayerButtonType.Back}
      testID="back"
      style={[styles.corner, style]}
      onPress={() => navigation.goBack()}
    />
  );
}
