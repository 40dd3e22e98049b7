import { useCallback } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import type { ProductObject } from '../../../model/commerce/ProductObject';
import type { PlanChoice, PlansOnOffer, PlanWish } from '../../../model/commerce/planChoice';
import { PagedList } from '../../../ui/kit/lists/PagedList';
import { Popup } from '../../../ui/kit/modal/Popup';
import { popupReversedActions } from '../../../ui/kit/modal/PopupAction';
import { CurrencySelectGrosso } from '../../../ui/kit/selectors/CurrencySelectGrosso';
import { getChoicePopupWidth, VISIBLE_CHOICES } from '../../payment/choiceTileStyles';
import { getPlanTileSize, PLAN_TILE_SIZE, PlanTile } from '../plans/PlanTile';

interface Props {
  readonly offered: PlansOnOffer;
  readonly onWish: (wish: PlanWish) => void;
  readonly onConfirm: (choice: PlanChoice) => void;
  readonly onCancel: () => void;
}

export function ChoosePlan({ offered, onWish, onConfirm, onCancel }: Props) {
  const { t } = useTranslation();
  const { currencies, currency, plans, selected, vouchers } = offered;
  const renderItem = useCallback(
    (plan: ProductObject, isSelected: boolean) => (
      <PlanTile plan={plan} currency={currency} vouchers={vouchers} isSelected={isSelected} />
    ),
    [currency, vouchers],
  );
  return (
    <Popup
      visible
      title={t('subscription.purchase.popup.title')}
      width={getChoicePopupWidth(PLAN_TILE_SIZE)}
      actions={popupReversedActions}
      menuButtonDisabled={[!selected]}
      positiveLabel={t('subscription.purchase.popup.next')}
      negativeLabel={t('subscription.purchase.popup.cancel')}
      onPositive={() => selected && onConfirm({ product: selected, currency, vouchers })}
      onNegative={onCancel}
      onModalClose={onCancel}
    >
      <PagedList
        items={plans}
        selectedId={selected?.id}
        tileSize={getPlanTileSize(plans, currency, vouchers)}
        visibleCount={VISIBLE_CHOICES}
        label={t('subscription.purchase.popup.title')}
        focusOnAppear
        renderItem={renderItem}
        onPress={({ id }) => onWish({ productId: id })}
      />
      {currencies.length > 1 && (
        <CurrencySelectGrosso
          currencies={currencies}
          selectedCurrency={currency}
          onCurrencyChange={(code) => onWish({ currency: code })}
        />
      )}
    </Popup>
  );
}
