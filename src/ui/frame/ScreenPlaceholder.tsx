import { useContext, useState } from 'react';
import { View } from '../foundation/elements/View';
import { STBMenuContext } from '../foundation/navigation/useSTBMenu';
import { defaultStyles } from '../foundation/theme/createStyles';
import { NOWHERE, useFocusLeaf } from '../kit/focus/useFocusLeaf';
import { Spinner } from '../kit/Spinner';

/**
 * Stands in for a screen whose code or content is on its way. It holds the focus for that screen: the menu would get it
 * otherwise, and a second press lead away. Whoever comes from the menu stays there until the screen has something.
 */
export function ScreenPlaceholder() {
  const menu = useContext(STBMenuContext);
  const [isFromMenu] = useState(() => menu?.isMenuFocused() === true);
  useFocusLeaf(NOWHERE, { disabled: isFromMenu });
  return (
    <View style={defaultStyles.view}>
      <Spinner />
    </View>
  );
}
