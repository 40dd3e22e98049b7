import type { PortLoaders } from '../../ui/frame/ports';

export const profilesPorts: PortLoaders = {
  unlock: async () => (await import('./parental/unlockMedia')).unlockMedia,
};
