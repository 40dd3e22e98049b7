import { dimensions } from '../../../ui/foundation/dimensions';
import { Checkbox } from '../../../ui/kit/controls/Checkbox';
import './laterTile.css';

function createBox(isChecked: boolean) {
  return (
    <div className="tile-checkbox">
      <Checkbox selected={isChecked} size={dimensions.tile.checkboxSize} />
    </div>
  );
}

/** For the `overlay` of a tile while the viewer selects items. The tile's row takes the press that changes it. */
export const selectionOverlays = {
  checked: createBox(true),
  unchecked: createBox(false),
  /** It can't be chosen. */
  unavailable: <div className="tile-mask" />,
};
