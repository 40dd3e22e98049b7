import type { ReactNode, Ref } from 'react';
import { createContext, useContext, useLayoutEffect, useMemo } from 'react';
import type { StyleProp } from '../../foundation/elements/style';
import type { ViewProps } from '../../foundation/elements/View';
import { View } from '../../foundation/elements/View';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useRtl } from '../../foundation/hooks/useRtl';
import { defaultStyles } from '../../foundation/theme/createStyles';
import { FocusLayerPriority } from './FocusLayerPriority';
import { focusManager } from './FocusManager';
import type { EnterStrategy, FocusLayerProps, FocusNodeProps, FocusParentNode, FocusParentProps } from './focusNodes';

/** The node under which the leaves, parents and layers below register. */
export const FocusParentContext = createContext<FocusParentNode | undefined>(undefined);

export interface FocusOptions {
  /** In place of the parent's own, for this call. */
  readonly enterStrategy?: EnterStrategy;
}

export interface FocusParentHandle {
  focus(options?: FocusOptions): void;
}

interface NodeViewProps {
  readonly style?: StyleProp;
  readonly testID?: string;
  readonly onLayout?: ViewProps['onLayout'];
  readonly ref?: Ref<HTMLElement>;
  readonly children?: ReactNode;
}

interface ParentProps extends FocusParentProps, NodeViewProps {
  /** Called at each mount. A function that it answers is called at the unmount. */
  onReady?(handle: FocusParentHandle): unknown;
}

interface LayerProps extends FocusLayerProps, NodeViewProps {
  readonly priority?: number;
}

let layerCount = 0;

/** A view that steers how the focus enters, stays in and leaves the leaves inside it. */
export function FocusParent(props: ParentProps) {
  const node = useParentNode(useContext(FocusParentContext), props);
  const onReady = useFunction((handle: FocusParentHandle) => props.onReady?.(handle));
  useLayoutEffect(() => {
    const onGone = onReady({ focus: (options) => void focusManager.focusParent(node, options?.enterStrategy) });
    return () => {
      if (typeof onGone === 'function') onGone();
    };
  }, [node, onReady]);
  return <NodeView node={node} {...props} />;
}

/** Only the top layer's leaves can have the focus: the highest priority, and of equals the one mounted last. */
export function FocusLayer({ priority = FocusLayerPriority.Default, ...props }: LayerProps) {
  const enclosing = useContext(FocusParentContext);
  // A modal is declared somewhere in a screen, but the traps and switches around that place are not meant for it.
  const node = useParentNode(priority > FocusLayerPriority.Default ? undefined : enclosing, props, true);
  useLayoutEffect(() => focusManager.registerLayer(node, priority), [node, priority]);
  return <NodeView node={node} {...props} />;
}

/** The root of a tree of screens, and the layer of whatever stands in no other. */
export function FocusLayerManager({ children }: { readonly children?: ReactNode }) {
  return (
    <FocusLayer priority={FocusLayerPriority.Root} rememberLastFocused style={defaultStyles.flex1}>
      {children}
    </FocusLayer>
  );
}

/** Keeps the focus out of its children while not `active`. It adds no view, and changes nothing else. */
export function FocusGuard({ active, children }: { readonly active: boolean; readonly children?: ReactNode }) {
  const node = useParentNode(useContext(FocusParentContext), { active, isGuard: true });
  return <FocusParentContext value={node}>{children}</FocusParentContext>;
}

/** Made while rendering, because the leaves below register before any effect of their parent has run. */
function useParentNode(parent: FocusParentNode | undefined, props: FocusNodeProps, isLayer = false): FocusParentNode {
  const current = { ...props, isRtl: useRtl() };
  const getProps = useFunction(() => current);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the engine reads the new values through getProps
  useLayoutEffect(() => focusManager.treeChanged(), [props.active, props.allowStaticLayerFocus]);
  return useMemo(
    () => ({ parent, getProps, layerOrder: isLayer ? ++layerCount : undefined }),
    [parent, getProps, isLayer],
  );
}

function NodeView({
  node,
  style,
  testID,
  onLayout,
  ref,
  children,
}: NodeViewProps & { readonly node: FocusParentNode }) {
  return (
    <View ref={ref} style={style} testID={testID} onLayout={onLayout}>
      <FocusParentContext value={node}>{children}</FocusParentContext>
    </View>
  );
}
