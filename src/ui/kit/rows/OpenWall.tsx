import type { RowWallProps } from './Wall';
import { RowWall } from './Wall';
import './openWall.css';

/** Above and below, as the style sheet has it. */
const OVERHANG = 24;

/** A wall that shows a little more than its height, for the ring around an item at its edge. */
export function OpenWall(props: RowWallProps) {
  return (
    <div className="open-wall" style={{ height: props.height }}>
      <RowWall {...props} height={props.height + 2 * OVERHANG} />
    </div>
  );
}
