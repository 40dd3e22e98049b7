import { dimensions } from '../../../ui/foundation/dimensions';
import { Checkbox } from '../../../ui/kit/controls/Checkbox';
import './laterTile.css';

function createOverlay(isChecked: boolean) {
  return (
    <>
      {!isChecked && <div className="tile-mask" />}
      <div className="tile-checkbox">
        <Checkbox selected={isChecked} size={dimensions.tile.checkboxSize} />
      </div>
    </>
  );
}

/** For the `overlay` of a tile while the viewer selects items. The tile's row takes the press that changes it. */
export const selectionOverlays = { checked: createOverlay(true), unchecked: createOverlay(false) };
