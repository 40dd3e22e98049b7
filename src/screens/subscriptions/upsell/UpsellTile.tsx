import { humanCaseToSnakeCase } from '../../../core/snakeCase';
import type { ProductObject } from '../../../model/media/ProductObject';
import { isBigScreen } from '../../../platform/flags';
import { box, size } from '../../../ui/foundation/scales';
import { useItemPlace, useItemSize } from '../../../ui/kit/rows/useItemPlace';
import { PackageCard } from './PackageCard';

export const UPSELL_TILE_SIZE = box(size(420, 340), size(290, 172));

interface Props {
  readonly product: ProductObject;
  readonly column: number;
}

export function UpsellTile({ product, column }: Props) {
  const place = useItemPlace(column, UPSELL_TILE_SIZE.width);
  return (
    <button
      type="button"
      tabIndex={isBigScreen ? -1 : undefined}
      data-index={column}
      data-testid={`tile_${humanCaseToSnakeCase(product.name)}`}
      style={{
        ...place,
        ...useItemSize(UPSELL_TILE_SIZE),
        position: 'absolute',
        padding: 0,
        border: 0,
        background: 'none',
      }}
    >
      <PackageCard product={product} />
    </button>
  );
}
