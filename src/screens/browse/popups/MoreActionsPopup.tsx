import type { IconType } from '../../../ui/kit/icon/IconType';
import { ModalSelect } from '../../../ui/kit/modal/selection/ModalSelect';

export interface MoreAction {
  readonly key: string;
  readonly text: string;
  readonly icon?: IconType;
  readonly loading?: boolean;
  readonly onPress: () => void;
}

/** For one that leads away from the sheet. */
export function closeFirst(onClose: () => void, action: MoreAction): MoreAction {
  return {
    ...action,
    onPress() {
      onClose();
      action.onPress();
    },
  };
}

export interface MoreActionsPopupProps {
  readonly title?: string;
  /** For screen readers, where there is no title. */
  readonly accessibilityLabel?: string;
  readonly actions: readonly MoreAction[];
  /** It isn't known yet which actions there are. */
  readonly loading?: boolean;
  readonly onClose: () => void;
}

/** What can be done with something, in a sheet. A choice doesn't close it: some actions show how they go on. */
export function MoreActionsPopup({ actions, ...popup }: MoreActionsPopupProps) {
  return (
    <ModalSelect
      {...popup}
      maxRows={8}
      options={actions.map((action) => ({
        key: action.key,
        value: action,
        label: action.text,
        loading: action.loading,
        buttonIcon: action.icon && { type: action.icon },
      }))}
      onChange={({ onPress }) => onPress()}
    />
  );
}
