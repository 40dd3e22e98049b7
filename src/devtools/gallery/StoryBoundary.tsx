/*
 * Catches what its children throw while they render, and draws the error as text in their place.
 */
import type { ReactNode } from 'react';
import { Component } from 'react';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';

export function StoryFailure({ error }: { readonly error: unknown }) {
  return <ZorvanText testID="gallery_failure">{String(error)}</ZorvanText>;
}

/** A story that throws shows its error, and the gallery goes on. */
export class StoryBoundary extends Component<{ readonly children: ReactNode }, { readonly error?: unknown }> {
  override state: { readonly error?: unknown } = {};

  /**
   * React puts the result into the state. Nothing here clears it, so the children come back only
   * with a new mount.
   */
  static getDerivedStateFromError(error: unknown) {
    return { error };
  }

  override render() {
    return this.state.error ? <StoryFailure error={this.state.error} /> : this.props.children;
  }
}
