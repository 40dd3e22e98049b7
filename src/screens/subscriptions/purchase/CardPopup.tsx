import type { ComponentProps } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { FormButton } from '../../../ui/kit/buttons/FormButton';
import { Popup } from '../../../ui/kit/modal/Popup';
import { popupReversedActions } from '../../../ui/kit/modal/PopupAction';
import { getChoicePopupWidth } from '../../payment/choiceTileStyles';
import { CARD_TILE, CardList } from './CardList';

interface Props extends ComponentProps<typeof CardList> {
  readonly title: string;
  /** What is paid with the card. */
  readonly terms?: string;
  readonly addLabel: string;
  /** Absent where no other card can be entered. */
  readonly onAdd?: () => void;
  readonly confirmLabel: string;
  readonly isConfirmDisabled?: boolean;
  readonly onConfirm: () => void;
  readonly onCancel: () => void;
}

const styles = createStyles({
  buttons: { width: '100%', maxWidth: dimensions.popup.width, alignSelf: 'center' },
  addButton: {
    width: 520,
    maxWidth: '100%',
    alignSelf: 'center',
    marginTop: 0,
    marginBottom: dimensions.margins.large,
  },
});

/** With which of the stored cards, or with another one. */
export function CardPopup({
  title,
  terms,
  addLabel,
  onAdd,
  confirmLabel,
  isConfirmDisabled,
  onConfirm,
  onCancel,
  ...list
}: Props) {
  const { t } = useTranslation();
  const cancelLabel = t('subscription.purchase.popup.cancel');
  const cards = <CardList {...list} />;
  const shared = { visible: true, title, subtitle: terms, onModalClose: onCancel };
  if (isBigScreen) {
    return (
      <Popup
        {...shared}
        width={getChoicePopupWidth(CARD_TILE)}
        actions={popupReversedActions}
        menuButtonDisabled={[isConfirmDisabled]}
        positiveLabel={confirmLabel}
        negativeLabel={cancelLabel}
        onPositive={onConfirm}
        onNegative={onCancel}
      >
        {onAdd && <FormButton testID="button_add" text={addLabel} style={styles.addButton} onPress={onAdd} />}
        {cards}
      </Popup>
    );
  }
  return (
    <Popup {...shared} actions={[]}>
      {cards}
      <View style={styles.buttons}>
        {onAdd && <FormButton testID="button_add" text={addLabel} onPress={onAdd} />}
        <FormButton testID="button_cancel" text={cancelLabel} onPress={onCancel} />
        <FormButton testID="button_ok" text={confirmLabel} disabled={isConfirmDisabled} onPress={onConfirm} />
      </View>
    </Popup>
  );
}
