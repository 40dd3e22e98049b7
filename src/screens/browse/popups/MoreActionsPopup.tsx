import type { IconType } from '../../../ui/kit/icon/IconType';
import { ModalSelect } from '../../../ui/kit/modal/selection/ModalSelect';

export interface MoreAction {
  readonly key: string;
  readonly text: string;
  readonly icon?: IconType;
  readonly loading?: boolean;
  readonly onPress: () => void;
}

export interface MoreActionsPopupProps {
  readonly title?: string;
  readonly actions: readonly MoreAction[];
  /** It isn't known yet which actions there are. */
  readonly loading?: boolean;
  readonly onClose: () => void;
}

/** What can be done with something, in a sheet. A choice doesn't close it: some actions show how they go on. */
export function MoreActionsPopup({ title, actions, loading, onClose }: MoreActionsPopupProps) {
  return (
    <ModalSelect
      title={title}
      loading={loading}
      maxRows={8}
      options={actions.map((action) => ({
        key: action.key,
        value: action,
        label: action.text,
        loading: action.loading,
        buttonIcon: action.icon && { type: action.icon },
      }))}
      onChange={({ onPress }) => onPress()}
      onClose={onClose}
    />
  );
}
