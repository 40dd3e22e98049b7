import type { PurchaseOperations } from '../../core/adapter/PurchaseOperations';
import { loadShop } from '../shop/loadShop';
import type { Operations } from '../Vrx8CatalogAdapter';

export const purchaseOperations: Operations<PurchaseOperations> = {
  async getProductById(productId) {
    return (await loadShop()).getProductById(this, productId);
  },

  async purchase(method, purchase) {
    return (await loadShop()).purchase(this, method, purchase);
  },

  async createOrder(request) {
    return (await loadShop()).createOrder(this, request);
  },

  async getOrderById(orderId) {
    return (await loadShop()).getOrderById(this, orderId);
  },

  async getOrderList(query) {
    return (await loadShop()).getOrderList(this, query);
  },

  async cancelOrder(orderId) {
    return (await loadShop()).cancelOrder(this, orderId);
  },

  async getPaymentMethods() {
    return (await loadShop()).getPaymentMethods(this);
  },

  async startPayment(request) {
    return (await loadShop()).startPayment(this, request);
  },

  async startRepayment({ order, extraParameters }) {
    return (await loadShop()).startPaymentForOrder(this, order, extraParameters);
  },

  async getAdyenConfiguration(price) {
    return (await loadShop()).getAdyenConfiguration(this, price);
  },

  async confirmAdyenPayment(confirmation) {
    return (await loadShop()).confirmAdyenPayment(this, confirmation);
  },

  async getStripePublicKey() {
    return (await loadShop()).getStripePublicKey(this);
  },

  async startStripeCustomerPortalSession(returnUrl) {
    return (await loadShop()).startStripeCustomerPortalSession(this, returnUrl);
  },

  async completeCheckoutSession({ checkoutSessionId, checkoutStatus }) {
    return (await loadShop()).completeCheckoutSession(this, checkoutSessionId, checkoutStatus);
  },

  async getCustomerPaymentMethods(system, type) {
    return (await loadShop()).getCustomerPaymentMethods(this, system, type);
  },

  async getCustomerPaymentMethodById(id) {
    return (await loadShop()).getCustomerPaymentMethodById(this, id);
  },

  async addCustomerPaymentMethod(method) {
    return (await loadShop()).addCustomerPaymentMethod(this, method);
  },

  async deleteCustomerPaymentMethods(ids) {
    return (await loadShop()).deleteCustomerPaymentMethods(this, ids);
  },

  async getRemovableCards(system) {
    return (await loadShop()).getRemovableCards(this, system);
  },

  async getAddCustomerPaymentMethodUrl({ paymentSystem, returnUrlPrefix }) {
    return (await loadShop()).getAddCustomerPaymentMethodUrl(this, paymentSystem, returnUrlPrefix);
  },
};
