import type { HTMLAttributes, Ref } from 'react';
import { createElement } from 'react';
import { useRtl } from '../hooks/useRtl';
import type { LayoutHandler } from './layout';
import { useLayoutRef } from './layout';
import { createStyleResolver } from './resolveStyle';
import type { StyleProp } from './style';

export interface ElementProps extends Omit<HTMLAttributes<HTMLElement>, 'style' | 'className'> {
  readonly style?: StyleProp;
  readonly testID?: string;
  /** One that comes or goes later mounts the element anew. */
  readonly onLayout?: LayoutHandler;
  readonly ref?: Ref<HTMLElement>;
}

export type ViewProps = ElementProps;

const resolveViewStyle = createStyleResolver({
  position: 'relative',
  // Its children can't come between those of its neighbours.
  zIndex: 0,
  boxSizing: 'border-box',
  display: 'flex',
  flexDirection: 'column',
  flexShrink: 0,
  alignContent: 'flex-start',
  alignItems: 'stretch',
  minWidth: 0,
  minHeight: 0,
  margin: 0,
  padding: 0,
  borderWidth: 0,
  borderStyle: 'solid',
  borderColor: 'black',
  backgroundColor: 'transparent',
});

/** The browser reaches and presses its own buttons by keys, whatever their role. */
const PRESSED_ROLES = new Set<string | undefined>(['button', 'checkbox', 'link', 'radio', 'switch', 'tab']);

/** The box that everything is laid out with: a column, unless its style says otherwise. */
export function View(props: ViewProps) {
  const isRtl = useRtl();
  if (props.onLayout) return <MeasuredView {...props} />;
  const { style, testID, onLayout, ...attributes } = props;
  const isButton = PRESSED_ROLES.has(attributes.role);
  return createElement(isButton ? 'button' : 'div', {
    ...(isButton && { type: 'button' }),
    ...attributes,
    'data-testid': testID,
    ...resolveViewStyle(style, isRtl),
  });
}

function MeasuredView({ onLayout, ref, ...props }: ViewProps) {
  return <View {...props} ref={useLayoutRef(onLayout, ref)} />;
}
