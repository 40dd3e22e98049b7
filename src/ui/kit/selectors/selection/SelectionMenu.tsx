import type { ReactNode } from 'react';
import { Fragment } from 'react';
import { Log } from '../../../../core/log';
import { dimensions } from '../../../foundation/dimensions';
import type { StyleProp } from '../../../foundation/elements/style';
import { createStyles } from '../../../foundation/theme/createStyles';
import type { ZorvanButtonProps } from '../../buttons/ZorvanButton';
import { ZorvanButton } from '../../buttons/ZorvanButton';
import { ButtonSize } from '../../buttons/ZorvanButtonTheme';
import { FocusParent } from '../../focus/FocusParent';

export type SelectionMenuActionForm = Pick<
  ZorvanButtonProps,
  'text' | 'textStyle' | 'icon' | 'theme' | 'accessibilityLabel'
>;

export interface SelectionMenuAction {
  readonly key: string;
  readonly props: SelectionMenuActionForm;
  readonly selectedProps?: SelectionMenuActionForm;
  readonly disabledProps?: SelectionMenuActionForm;
  readonly onPress?: (isSelected: boolean) => void;
  /** Draws the button in place of the menu. */
  readonly renderCustomComponent?: (key: string, form: SelectionMenuActionForm, press: () => void) => ReactNode;
}

export interface SelectionMenuProps {
  readonly actions: readonly SelectionMenuAction[];
  readonly selectedActions?: readonly string[];
  /** They ignore presses, but can still take the focus. */
  readonly disabledActions?: readonly string[];
  readonly style?: StyleProp;
}

const TAG = 'SelectionMenu';

const styles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    height: dimensions.screen.header.height,
  },
  following: { marginStart: dimensions.margins.small },
});

/** A row of actions. Its owner says which are selected and which disabled; when it replaces them, the focus stays. */
export function SelectionMenu({ actions, selectedActions, disabledActions, style }: SelectionMenuProps) {
  const renderAction = ({ key, ...action }: SelectionMenuAction, index: number) => {
    const isDisabled = disabledActions?.includes(key) ?? false;
    const isSelected = selectedActions?.includes(key) ?? false;
    const form = (isDisabled && action.disabledProps) || (isSelected && action.selectedProps) || action.props;
    const press = () => {
      if (isDisabled) {
        Log.debug(TAG, `Action with key ${key} is disabled - ignoring request to toggle it`);
        return;
      }
      Log.debug(TAG, `${isSelected ? 'Deselecting' : 'Selecting'} action with key ${key}`);
      action.onPress?.(isSelected);
    };

    if (action.renderCustomComponent)
      return <Fragment key={key}>{action.renderCustomComponent(key, form, press)}</Fragment>;
    return (
      <ZorvanButton key={key} {...form} size={ButtonSize.S} style={index > 0 && styles.following} onPress={press} />
    );
  };

  return (
    <FocusParent debugName="SelectionMenu" holdFocus testID="selection_menu" style={[styles.row, style]}>
      {actions.map(renderAction)}
    </FocusParent>
  );
}
