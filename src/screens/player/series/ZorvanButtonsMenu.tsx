import { dimensions } from '../../../ui/foundation/dimensions';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';
import { FocusParent } from '../../../ui/kit/focus/FocusParent';
import type { PanelAction } from './panelActions';

const { margins } = dimensions;

const styles = createStyles({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', pointerEvents: 'auto' },
  button: { marginEnd: margins.large, marginVertical: margins.small },
});

/** Of the actions the first is the main one. */
export function ZorvanButtonsMenu({ actions }: { readonly actions: readonly PanelAction[] }) {
  return (
    <FocusParent debugName="ZorvanButtonsMenu" rememberLastFocused style={styles.row}>
      {actions.map((action, index) => (
        <ZorvanButton
          // biome-ignore lint/suspicious/noArrayIndexKey: a text may count down
          key={index}
          testID={`buttons_menu_item_${index}`}
          theme={index === 0 ? ZorvanButtonTheme.Quinary : ZorvanButtonTheme.Primary}
          style={styles.button}
          {...action}
        />
      ))}
    </FocusParent>
  );
}
