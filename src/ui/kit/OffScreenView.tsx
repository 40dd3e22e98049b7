import type { ReactNode } from 'react';
import { createStyles, defaultStyles } from '../foundation/theme/createStyles';
import { FocusParent } from './focus/FocusParent';

const styles = createStyles({
  shown: { display: 'contents' },
  // Still laid out, unlike with `display: none`: the children keep their sizes and scroll offsets.
  away: { ...defaultStyles.fill, visibility: 'hidden', transform: [{ translateY: '-200%' }] },
});

/** Keeps its children mounted, but out of sight and of the focus's reach, while `rendersOffScreen` is set. */
export function OffScreenView(props: { readonly rendersOffScreen?: boolean; readonly children?: ReactNode }) {
  return (
    <FocusParent active={!props.rendersOffScreen} style={props.rendersOffScreen ? styles.away : styles.shown}>
      {props.children}
    </FocusParent>
  );
}
