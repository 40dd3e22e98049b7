import { useEffect, useState } from 'react';
import { Log } from '../../../../core/log';
import type { AgreedPlanChange, PlanChangeWish } from '../../../../model/commerce/planChange';
import type { SubscriptionObject } from '../../../../model/commerce/SubscriptionObject';
import type { UserSubscriptionObject } from '../../../../model/commerce/UserSubscriptionObject';
import { fetchPlanChangeTerms } from '../../../../services/subscriptions/planChange';
import { useFunction } from '../../../../ui/foundation/hooks/useFunction';

interface Known {
  readonly key: string;
  /** Nothing where the terms could not be found out. */
  readonly change?: AgreedPlanChange;
}

interface Terms extends Partial<Known> {
  readonly isLoading: boolean;
}

/** Whoever looks through the plans asks for none of them. */
const CHOSEN_AFTER_MS = 300;

/** The latest wish counts. While its terms are asked for, those of the one before are still known. */
export function usePlanChangeTerms(
  held: UserSubscriptionObject,
  subscription: SubscriptionObject,
  wish: PlanChangeWish | undefined,
): Terms {
  const [known, setKnown] = useState<Known>();
  const key = wish && [wish.plan.id, wish.offer.currency, wish.voucher?.code].join();
  const ask = useFunction(async (): Promise<AgreedPlanChange | undefined> => {
    try {
      return wish && { ...wish, terms: await fetchPlanChangeTerms(held, subscription, wish) };
    } catch (error) {
      Log.error('ChangePlan', 'What the plan would cost is not known', error);
      return undefined;
    }
  });
  useEffect(() => {
    if (!key) return;
    let isWanted = true;
    const timer = setTimeout(async () => {
      const change = await ask();
      if (isWanted) setKnown({ key, change });
    }, CHOSEN_AFTER_MS);
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [key, ask]);
  return key ? { ...known, isLoading: known?.key !== key } : { isLoading: false };
}
