export interface ImageSource {
  readonly uri: string;
}

/** A bundled picture is imported as its address. */
type AnySource = { readonly uri?: string } | string | readonly (ImageSource | string)[] | number | null | undefined;

/** The one form that an image view is handed. Its address is empty where the source has none. */
export function sourceToFastImageSource(source: AnySource): ImageSource {
  const first = Array.isArray(source) ? source[0] : source;
  if (typeof first === 'string') return { uri: first };
  return { uri: (typeof first === 'object' && first?.uri) || '' };
}

export function isSourceCorrect(source: AnySource): boolean {
  return sourceToFastImageSource(source).uri !== '';
}
