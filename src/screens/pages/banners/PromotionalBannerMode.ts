export enum PromotionalBannerMode {
  Full = 'full',
  Desktop = 'desktop',
  Framed = 'framed',
  Hero = 'hero',
  Dynamic = 'dynamic',
}
