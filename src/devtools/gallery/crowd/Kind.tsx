import type { ReactNode } from 'react';
import { dimensions } from '../../../ui/foundation/dimensions';
import type { StyleProp } from '../../../ui/foundation/elements/style';
import { View } from '../../../ui/foundation/elements/View';
import type { Fate } from './useUpheavals';

interface Props {
  readonly name: string;
  readonly fate?: Fate;
  readonly style?: StyleProp;
  readonly children: ReactNode;
}

/** Names what it holds, so that a walk can tell where it has been. */
export function Kind({ name, fate, style, children }: Props) {
  if (fate === 'gone') return null;
  return (
    <View data-kind={name} data-fate={fate} style={[{ margin: dimensions.margins.small }, style]}>
      {children}
    </View>
  );
}
