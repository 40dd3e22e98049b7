import type { Fields } from '../../core/lenient';
import { idOf } from '../../core/lenient';
import { Vrx8AccessStatus, Vrx8OrderState } from './protocol/vocabulary';

/**
 * An order whose start of payment failed without a verdict may be being paid. Until the back office tells a settled
 * state, its answers are rewritten to say so: otherwise the viewer would be offered to buy the same thing again.
 */
export class OrderResponseHandler {
  /** The id of the media, by the id of the order. */
  private readonly paymentProcessingOrders = new Map<string, string | undefined>();

  markOrderIsProcessingPayment({ id, mediaId }: { readonly id: string | number; readonly mediaId?: string }): void {
    this.paymentProcessingOrders.set(idOf(id), mediaId);
  }

  isOrderProcessingPayment(orderId: string | number): boolean {
    return this.paymentProcessingOrders.has(idOf(orderId));
  }

  handleOrderResponse(order: Fields): Fields {
    const id = idOf(order.id);
    if (!this.isOrderProcessingPayment(id)) return order;
    if (order.orderStatus === Vrx8OrderState.PendingPayment)
      return { ...order, orderStatus: Vrx8OrderState.ProcessingPayment };
    this.paymentProcessingOrders.delete(id);
    return order;
  }

  handleAssetAccessResponse(mediaId: string, access: Fields): Fields {
    const held = [...this.paymentProcessingOrders].filter(([, heldMediaId]) => heldMediaId === mediaId);
    if (held.length === 0) return access;
    if (access.status === Vrx8AccessStatus.Unavailable) return { ...access, status: Vrx8AccessStatus.Purchasing };
    for (const [id] of held) this.paymentProcessingOrders.delete(id);
    return access;
  }
}
