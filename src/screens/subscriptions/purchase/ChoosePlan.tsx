import { useTranslation } from '../../../i18n/useTranslation';
import type { ChosenPlan } from '../../../model/commerce/planChoice';
import { Popup } from '../../../ui/kit/modal/Popup';
import { popupReversedActions } from '../../../ui/kit/modal/PopupAction';
import { getChoicePopupWidth } from '../../payment/choiceTileStyles';
import { PlanChoice } from '../plans/PlanChoice';
import { PLAN_TILE_SIZE } from '../plans/PlanTile';
import type { PlanSelection } from '../plans/usePlanSelection';

interface Props {
  readonly selection: PlanSelection;
  readonly onConfirm: (chosen: ChosenPlan) => void;
  readonly onCancel: () => void;
}

export function ChoosePlan({ selection, onConfirm, onCancel }: Props) {
  const { t } = useTranslation();
  const { chosen } = selection;
  return (
    <Popup
      visible
      title={t('subscription.purchase.popup.title')}
      width={getChoicePopupWidth(PLAN_TILE_SIZE)}
      actions={popupReversedActions}
      menuButtonDisabled={[!chosen]}
      positiveLabel={t('subscription.purchase.popup.next')}
      negativeLabel={t('subscription.purchase.popup.cancel')}
      onPositive={() => chosen && onConfirm(chosen)}
      onNegative={onCancel}
      onModalClose={onCancel}
    >
      <PlanChoice {...selection} />
    </Popup>
  );
}
