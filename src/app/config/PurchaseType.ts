export enum PurchaseType {
  Plain = 'Plain',
  Coupons = 'Coupons',
  Vouchers = 'Vouchers',
}
