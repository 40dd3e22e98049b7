import { dimensions } from '../../../ui/foundation/dimensions';
import { useRtl } from '../../../ui/foundation/hooks/useRtl';
import { transparent } from '../../../ui/foundation/theme/color';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';
import { FocusParent } from '../../../ui/kit/focus/FocusParent';
import type { PanelAction } from './panelActions';

const { margins } = dimensions;

const FILL = transparent('white', dimensions.opacity.low);

const styles = createStyles({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', pointerEvents: 'auto' },
  button: { marginEnd: margins.large, marginVertical: margins.small },
  filling: {
    backgroundImage: `linear-gradient(${FILL}, ${FILL})`,
    backgroundRepeat: 'no-repeat',
    transition: 'background-size 1s linear',
  },
});

/** Of the actions the first is the main one. */
export function ZorvanButtonsMenu({ actions }: { readonly actions: readonly PanelAction[] }) {
  const isRtl = useRtl();
  return (
    <FocusParent debugName="ZorvanButtonsMenu" rememberLastFocused style={styles.row}>
      {actions.map(({ fill, ...action }, index) => (
        <ZorvanButton
          // biome-ignore lint/suspicious/noArrayIndexKey: a text may count down
          key={index}
          testID={`buttons_menu_item_${index}`}
          theme={index === 0 ? ZorvanButtonTheme.Quinary : ZorvanButtonTheme.Primary}
          style={[
            styles.button,
            fill !== undefined && styles.filling,
            fill !== undefined && {
              backgroundSize: `${100 * fill}% 100%`,
              backgroundPosition: isRtl ? 'right' : 'left',
            },
          ]}
          {...action}
        />
      ))}
    </FocusParent>
  );
}
