import { useCallback } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import type { ProductObject } from '../../../model/commerce/ProductObject';
import type { SubscriptionFacts } from '../../../model/commerce/subscriptionFacts';
import { PagedList } from '../../../ui/kit/lists/PagedList';
import { CurrencySelectGrosso } from '../../../ui/kit/selectors/CurrencySelectGrosso';
import { VISIBLE_PLANS } from '../../payment/choiceTileStyles';
import { getPlanTileSize, PlanTile } from './PlanTile';
import { PlanVoucher } from './PlanVoucher';
import type { PlanSelection } from './usePlanSelection';

interface Props extends PlanSelection {
  /** Of the plans that the viewer has. It must stay the same function. */
  readonly findStatus?: (plan: ProductObject) => SubscriptionFacts['status'] | undefined;
  /** The voucher lowers only what is due at once. It must stay the same function. */
  readonly isDiscountedOnce?: (plan: ProductObject) => boolean;
  /** The viewer pays in it already. */
  readonly isCurrencyFixed?: boolean;
  /** They are only looked at. */
  readonly isReadOnly?: boolean;
}

/** The plans on offer, one of which is always chosen. Its popup or page has the heading and the buttons. */
export function PlanChoice({
  offered,
  onWish,
  voucher,
  findStatus,
  isDiscountedOnce,
  isCurrencyFixed,
  isReadOnly,
}: Props) {
  const { t } = useTranslation();
  const { currencies, currency, plans, selected, vouchers } = offered;
  const renderItem = useCallback(
    (plan: ProductObject, isSelected: boolean) => (
      <PlanTile
        plan={plan}
        currency={currency}
        vouchers={vouchers}
        isSelected={isSelected}
        status={findStatus?.(plan)}
        isDiscountedOnce={isDiscountedOnce?.(plan)}
      />
    ),
    [currency, vouchers, findStatus, isDiscountedOnce],
  );
  return (
    <>
      <PagedList
        items={plans}
        selectedId={selected?.id}
        tileSize={getPlanTileSize(plans, currency, vouchers)}
        visibleCount={VISIBLE_PLANS}
        label={t('payments.dialog.chooseSubscriptionPlan')}
        focusOnAppear
        renderItem={renderItem}
        onPress={({ id }) => !isReadOnly && onWish({ productId: id })}
      />
      {currencies.length > 1 && !isCurrencyFixed && (
        <CurrencySelectGrosso
          currencies={currencies}
          selectedCurrency={currency}
          onCurrencyChange={(code) => onWish({ currency: code })}
        />
      )}
      {voucher && (
        <PlanVoucher voucher={voucher} offered={offered} isDiscountedOnce={selected && isDiscountedOnce?.(selected)} />
      )}
    </>
  );
}
