import type { RowWallProps } from './Wall';
import { RowWall } from './Wall';
import './openWall.css';

/** A wall that shows a little more than its height, for the ring around an item at its edge. */
export function OpenWall(props: RowWallProps) {
  return (
    <div className="open-wall" style={{ height: props.height }}>
      <RowWall {...props} />
    </div>
  );
}
