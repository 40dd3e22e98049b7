import { useMemo } from 'react';
import type { Menu } from '../../cms/Menu';
import { humanCaseToSnakeCase } from '../../core/snakeCase';
import { isBigScreen } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { size } from '../../ui/foundation/scales';
import type { Row } from '../../ui/kit/rows/Row';
import { useItemPlace } from '../../ui/kit/rows/useItemPlace';
import { SwimlaneItemType } from '../browse/data/Swimlane';
import { swimlaneHeaderHeight } from '../browse/tiles/tileDimensions';
import type { PageRow } from '../pages/rows/PageRow';
import './catalogue.css';

const { buttons, margins, mediaTile } = dimensions;

const frameSize = { width: size(280, 160), height: isBigScreen ? buttons.standard : buttons.small };
const itemWidth = frameSize.width + margins.small;
/** Room for the focus ring. */
const ringRoom = isBigScreen ? mediaTile.frameThickness : margins.small;

/** The strip of buttons above a category's content, if it has subcategories. Headed by `title` where nothing else is. */
export function useSubcategoryRow(
  categories: readonly Menu[] = [],
  onCategoryPress: (category: Menu) => void,
  title = '',
) {
  const onPress = useFunction(onCategoryPress);
  return useMemo(() => {
    if (categories.length === 0) return undefined;
    const id = 'subcategories';
    const headerHeight = title ? swimlaneHeaderHeight : ringRoom;
    const swimlane = { id, title, itemType: SwimlaneItemType.Default, isOnNow: false, items: categories };
    const row: Row<Menu> & Pick<PageRow, 'swimlane'> = {
      id,
      swimlane,
      items: categories,
      header: title ? (
        <h2 className="swimlane-title one-line" dir="auto">
          {title}
        </h2>
      ) : (
        <div style={{ flex: 'none', height: headerHeight }} />
      ),
      headerHeight,
      height: headerHeight + frameSize.height + margins.xxLarge,
      itemWidth,
      frameSize,
      renderItem: ({ slug, title }, index) => <CategoryButton key={slug} title={title} index={index} />,
      isSameItem: (category, other) => category.slug === other.slug,
      onPress,
    };
    return row as PageRow;
  }, [categories, onPress, title]);
}

function CategoryButton({ title, index }: { readonly title: string; readonly index: number }) {
  return (
    <button
      type="button"
      className="category-button one-line"
      tabIndex={isBigScreen ? -1 : undefined}
      style={{ ...frameSize, ...useItemPlace(index, itemWidth) }}
      data-index={index}
      data-testid={`category_button_${humanCaseToSnakeCase(title)}`}
    >
      {title}
    </button>
  );
}
