import type { ReactNode } from 'react';
import { memo } from 'react';
import { humanCaseToSnakeCase } from '../../../core/snakeCase';
import { dimensions } from '../../foundation/dimensions';
import type { StyleProp } from '../../foundation/elements/style';
import { View } from '../../foundation/elements/View';
import { createStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { thumbSlop } from '../controls/thumbSlop';
import { Interactive } from '../Interactive';

export const menuIconSize = 35;

export interface IconButtonProps {
  readonly iconComponent?: ReactNode;
  /** Drawn over the icon, as a count of notifications is. */
  readonly renderImageOverlay?: () => ReactNode;
  /** What it leads to, for a screen reader. */
  readonly description?: string;
  /** Of the circles. The element itself is sized by `buttonStyle`. */
  readonly buttonSize?: number;
  readonly buttonStyle?: StyleProp;
  /** The width of the ring. */
  readonly menuIconSelectionBorderSize?: number;
  /** It has led to the page that is shown. */
  readonly selected?: boolean;
  readonly disabled?: boolean;
  readonly onPress?: () => void;
  readonly focusPriority?: number;
  readonly debugName?: string;
  readonly testID?: string;
}

const centred = { alignItems: 'center', justifyContent: 'center' } as const;
const circle = { position: 'absolute', borderRadius: dimensions.radius.max } as const;

const stylesUpdater = new StylesUpdater(({ mainMenu: { button } }) =>
  createStyles({
    disabled: { opacity: dimensions.opacity.xlow },
    area: { flexGrow: 1, alignSelf: 'stretch' },
    centre: { ...centred, flexGrow: 1 },
    fill: { ...circle, backgroundColor: button.background.focused },
    overlay: { ...centred, position: 'absolute', width: menuIconSize, height: menuIconSize },
    ring: { ...circle, borderColor: button.selectionIndicator },
  }),
);

const toTestID = (name?: string) => (name ? `button_${humanCaseToSnakeCase(name)}` : undefined);

/** An icon with a disc behind it while it has the focus, and a ring around it also while it is selected. */
export const IconButton = memo(function IconButton(props: IconButtonProps) {
  const { buttonSize = dimensions.icon.large, menuIconSelectionBorderSize: borderWidth = 0, description } = props;
  const styles = useStyles(stylesUpdater);
  const diameter = { width: buttonSize + borderWidth, height: buttonSize + borderWidth };
  const outerID = toTestID(props.testID);
  const innerID = toTestID(description);
  return (
    <Interactive
      testID={outerID}
      accessibilityLabel={description}
      aria-current={props.selected && 'page'}
      debugName={props.debugName}
      disabled={props.disabled}
      focusPriority={props.focusPriority}
      hitSlop={thumbSlop(buttonSize, buttonSize)}
      style={[props.disabled && styles.disabled, props.buttonStyle]}
      onPress={props.onPress}
    >
      {(isFocused) => (
        <View testID={innerID} style={styles.area}>
          <View testID={`button_${outerID ?? ''}_${innerID ?? 'icon'}`} style={styles.centre}>
            <View style={[styles.fill, diameter, { opacity: isFocused ? 1 : 0 }]} />
            <View>{props.iconComponent}</View>
            {props.renderImageOverlay && <View style={styles.overlay}>{props.renderImageOverlay()}</View>}
            <View style={[styles.ring, diameter, { borderWidth, opacity: isFocused || props.selected ? 1 : 0 }]} />
          </View>
        </View>
      )}
    </Interactive>
  );
});
