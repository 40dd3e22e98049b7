import type { ReactNode } from 'react';
import { Children, isValidElement } from 'react';

interface CaseProps {
  readonly value: unknown;
  readonly children?: ReactNode;
}

/** Draws the first `Case` whose value is the expression. No state passes from one case to the next. */
export function Switch({ expression, children }: { readonly expression: unknown; readonly children?: ReactNode }) {
  return Children.toArray(children).find(
    (child) => isValidElement<CaseProps>(child) && child.props.value === expression,
  );
}

export function Case({ children }: CaseProps) {
  return children;
}
