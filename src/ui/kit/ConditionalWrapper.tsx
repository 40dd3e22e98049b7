import type { ReactNode } from 'react';

interface Props {
  readonly condition: boolean;
  readonly wrapper: (children: ReactNode) => ReactNode;
  readonly children?: ReactNode;
}

/** A change of the condition mounts the children anew: meant for what depends on the device. */
export function ConditionalWrapper({ condition, wrapper, children }: Props) {
  return condition ? wrapper(children) : children;
}
