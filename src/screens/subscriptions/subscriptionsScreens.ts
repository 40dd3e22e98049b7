import type { PortLoaders } from '../../ui/frame/ports';

export const subscriptionsPorts = {
  redeemVoucher: async () => (await import('./vouchers/redeemVoucher')).redeemVoucher,
} satisfies PortLoaders;
