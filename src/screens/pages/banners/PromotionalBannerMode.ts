export enum PromotionalBannerMode {
  Full = 'full',
  Desktop = 'desktop',
  Hero = 'hero',
  Dynamic = 'dynamic',
}
