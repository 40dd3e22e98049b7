/**
 * Tells where a picture is to be loaded from.
 */
export interface ImageSource {
  readonly uri: string;
}
