import type { ErrorInfo, ReactNode } from 'react';
import { Component } from 'react';
import { Log } from '../../core/log';

interface Props {
  /** Without it nothing is shown. What it throws goes on to the next boundary. */
  readonly renderErrorFallback?: (error: unknown) => ReactNode;
  readonly children: ReactNode;
}

interface State {
  readonly failure?: { readonly error: unknown };
}

/** Shows something else in place of children that fail to draw, until it is mounted anew. */
export class ErrorBoundary extends Component<Props, State> {
  override state: State = {};

  static getDerivedStateFromError(error: unknown): State {
    return { failure: { error } };
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo): void {
    Log.error('ErrorBoundary', 'Unknown error', error, componentStack);
  }

  override render(): ReactNode {
    const { failure } = this.state;
    return failure ? this.props.renderErrorFallback?.(failure.error) : this.props.children;
  }
}
