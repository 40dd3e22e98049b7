import type { ComponentType, EffectCallback } from 'react';
import { useEffectOnce } from '../../../ui/foundation/hooks/useEffectOnce';

export interface OnMountProps {
  /** Called once, after the first drawing. A function that it answers is called at the end. */
  readonly onMount?: EffectCallback;
}

export function withOnMountCallback<Props extends object>(Wrapped: ComponentType<Props>) {
  function WithOnMount({ onMount, ...props }: Props & OnMountProps) {
    useEffectOnce(() => onMount?.());
    return <Wrapped {...(props as Props)} />;
  }
  WithOnMount.displayName = Wrapped.displayName ?? Wrapped.name;
  return WithOnMount;
}
