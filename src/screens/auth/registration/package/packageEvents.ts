import { Log } from '../../../../core/log';
import { mw } from '../../../../core/mw';
import { GTMEvent } from '../../../../platform/advertising';
import { platformServices } from '../../../../platform/platformServices';

export interface PackageSale {
  readonly isPaid: boolean;
  readonly price: number;
  readonly billingPeriod: string | undefined;
}

// For the operator's statistics.

/** The viewer is about to pay. */
export function reportPayment(): void {
  platformServices.tagManager?.sendGTMEvent(mw.configuration.gtmEventNamePrefix + GTMEvent.Payment);
}

/** A package that is still to be paid counts as a failure there. Never rejects. */
export async function reportSale({ isPaid, price: orderValue, billingPeriod }: PackageSale): Promise<void> {
  const { tagManager } = platformServices;
  if (!tagManager) return;
  try {
    const { id: userId } = await mw.customer.getAccount();
    if (!billingPeriod || !userId) throw new Error('The account or its plan is not known');
    if (isPaid) tagManager.sendGTMEvent(GTMEvent.PaymentSuccessful);
    const event = isPaid ? GTMEvent.RegistrationComplete : GTMEvent.RegistrationFailed;
    tagManager.sendGTMEvent(event, { orderValue, subscriptionPeriod: billingPeriod, userId });
  } catch (error) {
    Log.info('PackageStage', "It's impossible to send gtm event due to lack of data", error);
  }
}
