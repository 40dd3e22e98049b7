import type { ReactNode } from 'react';
import { createContext, useContext, useLayoutEffect, useMemo } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { View } from 'react-native';
import { useFunction } from '../../foundation/hooks/useFunction';
import { focusManager } from './FocusManager';
import type { FocusParentNode, FocusParentProps } from './focusNodes';
import { LayerPriority } from './focusNodes';

export const FocusParentContext = createContext<FocusParentNode | undefined>(undefined);

interface Props extends FocusParentProps {
  readonly style?: StyleProp<ViewStyle>;
  readonly testID?: string;
  readonly children?: ReactNode;
}

/** A view that steers how the focus enters, stays in and leaves the leaves inside it. */
export function FocusParent(props: Props) {
  const node = useParentNode(useContext(FocusParentContext), props);
  return <NodeView node={node} {...props} />;
}

/** Only the top layer's leaves can have the focus: the highest priority, and of equals the one mounted last. */
export function FocusLayer({ priority = LayerPriority.Default, ...props }: Props & { readonly priority?: number }) {
  const node = useParentNode(undefined, props);
  useLayoutEffect(() => focusManager.registerLayer(node, priority), [node, priority]);
  return <NodeView node={node} {...props} />;
}

/** Made while rendering, because the leaves below register before any effect of their parent has run. */
function useParentNode(parent: FocusParentNode | undefined, props: FocusParentProps): FocusParentNode {
  const getProps = useFunction(() => props);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the engine reads the new value through getProps
  useLayoutEffect(() => focusManager.treeChanged(), [props.active]);
  return useMemo(() => ({ parent, getProps }), [parent, getProps]);
}

function NodeView({ node, style, testID, children }: Props & { readonly node: FocusParentNode }) {
  return (
    <View style={style} testID={testID}>
      <FocusParentContext value={node}>{children}</FocusParentContext>
    </View>
  );
}
