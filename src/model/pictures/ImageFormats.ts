export enum ImageFormats {
  WEBP = 'webp',
  AVIF = 'avif',
}
