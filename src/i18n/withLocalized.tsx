import type { ComponentType } from 'react';
import type { Localized } from './useLocalized';
import { useLocalized } from './useLocalized';

/** `useLocalized` for a component that can't use hooks. */
export function withLocalized<Props extends object>(Component: ComponentType<Props & Localized>): ComponentType<Props> {
  return function WithLocalized(props) {
    return <Component {...props} {...useLocalized()} />;
  };
}
