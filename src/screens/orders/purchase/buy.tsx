import type { OrderObject } from '../../../model/commerce/OrderObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import { findPaymentAtBank, takePaymentAtBank } from '../../../services/payment/checkoutReturn';
import { tellAlone } from '../../../services/payment/paymentTurn';
import type { Ports } from '../../../ui/frame/ports';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { PurchaseDialog } from './PurchaseDialog';
import type { ProductForSale, PurchaseSubject } from './TitlePurchase';

export const buy: Ports['buy'] = (media, wish, watch) => openPurchase({ media, wish, watch });

/** Nothing where no payment for it has left this device for a bank's page, or where it has been taken up. */
export const takeUpPayment: Ports['takeUpPayment'] = (media, redirectResult, orderId) =>
  tellAlone(orderId ?? media.id, async () => {
    // Who had left with an earlier version returns without the order, which was noted by its film.
    const payment = await (orderId ? findPaymentAtBank(orderId) : takePaymentAtBank(media.id));
    if (payment) await openPurchase({ media, returned: { ...payment, redirectResult } });
  });

/** For an order whose payment has failed. What became of it is to be read anew afterwards, whatever the answer. */
export function payAgain(order: OrderObject, product: ProductForSale, media: MediaObject): Promise<boolean> {
  return openPurchase({ media, unpaid: { order, product } });
}

function openPurchase(subject: PurchaseSubject): Promise<boolean> {
  return askInDialog<boolean>((answer) => <PurchaseDialog subject={subject} onEnd={answer} />, { stays: true });
}
