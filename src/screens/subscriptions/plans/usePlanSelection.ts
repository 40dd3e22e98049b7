import { useMemo, useState } from 'react';
import type { ProductObject } from '../../../model/commerce/ProductObject';
import type { ChosenPlan, PlansOnOffer, PlanWish } from '../../../model/commerce/planChoice';
import { getPlansOnOffer } from '../../../model/commerce/planChoice';

export interface PlanSelection {
  readonly offered: PlansOnOffer;
  /** Nothing where nothing is on offer. */
  readonly chosen?: ChosenPlan;
  readonly onWish: (change: PlanWish) => void;
}

/** Held by whoever shows `PlanChoice`, so that Back from a later step finds the same plan. */
export function usePlanSelection(payable: readonly ProductObject[], first: PlanWish = {}): PlanSelection {
  const [wish, setWish] = useState(first);
  const offered = useMemo(() => getPlansOnOffer(payable, wish), [payable, wish]);
  const { selected: product, currency, vouchers } = offered;
  return {
    offered,
    chosen: product && { product, currency, vouchers },
    onWish: (change) => setWish((former) => ({ ...former, ...change })),
  };
}
