import type { Translate } from '../../../i18n/i18n';
import type { SubscriptionOverview } from '../../../services/subscriptions/overview';
import type { ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';

export interface SubscriptionAction {
  readonly key: string;
  readonly text: string;
  /** What most viewers come for: one at most. Where it pays what is open, no other plan is offered beside it. */
  readonly isMain?: boolean;
  readonly theme?: ZorvanButtonTheme;
  /** True: something may have changed. */
  run(): Promise<boolean>;
}

/** With what the account has of it. */
export type HeldOverview = Required<SubscriptionOverview>;

/** Answers nothing where the viewer can't do it now. */
export type FindAction = (t: Translate, overview: HeldOverview) => SubscriptionAction | undefined;
