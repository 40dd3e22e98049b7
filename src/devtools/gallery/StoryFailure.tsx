import { ZorvanText } from '../../ui/kit/text/ZorvanText';

/** A story that throws shows its error, and the gallery goes on. */
export function StoryFailure({ error }: { readonly error: unknown }) {
  return <ZorvanText testID="gallery_failure">{String(error)}</ZorvanText>;
}
