import { useCallback } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import type { ProductObject } from '../../../model/commerce/ProductObject';
import { PagedList } from '../../../ui/kit/lists/PagedList';
import { CurrencySelectGrosso } from '../../../ui/kit/selectors/CurrencySelectGrosso';
import { VISIBLE_CHOICES } from '../../payment/choiceTileStyles';
import { getPlanTileSize, PlanTile } from './PlanTile';
import { PlanVoucher } from './PlanVoucher';
import type { PlanSelection } from './usePlanSelection';

/** The plans on offer, one of which is always chosen. Its popup or page has the heading and the buttons. */
export function PlanChoice({ offered, onWish, voucher }: PlanSelection) {
  const { t } = useTranslation();
  const { currencies, currency, plans, selected, vouchers } = offered;
  const renderItem = useCallback(
    (plan: ProductObject, isSelected: boolean) => (
      <PlanTile plan={plan} currency={currency} vouchers={vouchers} isSelected={isSelected} />
    ),
    [currency, vouchers],
  );
  return (
    <>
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
      {voucher && <PlanVoucher voucher={voucher} offered={offered} />}
    </>
  );
}
