import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { View } from 'react-native';
import { dimensions } from '../../../ui/foundation/dimensions';
import type { Fate } from './useUpheavals';

interface Props {
  readonly name: string;
  readonly fate?: Fate;
  readonly style?: StyleProp<ViewStyle>;
  readonly children: ReactNode;
}

/** Names what it holds, so that a walk can tell where it has been. */
export function Kind({ name, fate, style, children }: Props) {
  if (fate === 'gone') return null;
  return (
    <View dataSet={{ kind: name, fate }} style={[{ margin: dimensions.margins.small }, style]}>
      {children}
    </View>
  );
}
