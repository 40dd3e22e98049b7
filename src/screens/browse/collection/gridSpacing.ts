import { isMobile } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { tileDimensions } from '../tiles/tileDimensions';

const { margins } = dimensions;

/** Between the columns of a grid of tiles. A tablet on its side has room for four if they stand a little closer than usual. */
export const gridSpacing = isMobile
  ? { minimumSpacing: margins.medium, maximumSpacing: tileDimensions.gap + margins.large }
  : { minimumSpacing: tileDimensions.gap };
