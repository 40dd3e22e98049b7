import type { Menu } from '../../../cms/Menu';
import { getMenuKey, isMenu } from '../../../cms/Menu';
import { mw } from '../../../core/mw';
import type { Size } from '../../../model/pictures/Picture';
import { PictureMode, PictureType } from '../../../model/pictures/Picture';
import { pictureFilters } from '../../../model/pictures/pictureFilters';
import { dimensions } from '../../../ui/foundation/dimensions';
import { FadingPicture } from '../../browse/tiles/FadingPicture';
import type { MediaRow } from '../../browse/tiles/useMediaRows';
import type { PageSwimlane } from '../stack/rowKinds';
import { isFolderSwimlane } from '../stack/rowKinds';
import { openCategoryLater } from './openLater';
import type { PageRow, RowContext } from './PageRow';
import { getItemWidth, PlainTile } from './PlainTile';

const { menuTile, folderTile } = dimensions;

enum MenuTileLook {
  Circle = 'circle',
  Rectangle = 'rectangle',
  /** Has no picture, and its title inside. */
  Folder = 'folder',
}

const frameSizes: Record<MenuTileLook, Size> = {
  [MenuTileLook.Circle]: { width: menuTile.circleTileWidth, height: menuTile.tileHeight },
  [MenuTileLook.Rectangle]: { width: menuTile.rectangleTileWidth, height: menuTile.tileHeight },
  [MenuTileLook.Folder]: { width: folderTile.rectangleTileWidth, height: folderTile.tileHeight },
};

/** Categories of a menu, or the folders of a vendor. */
export function createMenuRow(swimlane: PageSwimlane, room: MediaRow, { navigation }: RowContext): PageRow {
  const look = getLook(swimlane);
  const frameSize = frameSizes[look];
  return {
    ...room,
    swimlane,
    items: swimlane.items.filter(isMenu),
    frameSize,
    isRound: look === MenuTileLook.Circle,
    itemWidth: getItemWidth(frameSize),
    renderItem: (menu: Menu, index) => <MenuTile key={index} index={index} menu={menu} look={look} />,
    isSameItem: (menu: Menu, other: Menu) => getMenuKey(menu) === getMenuKey(other),
    onPress: (menu: Menu) => openCategoryLater(navigation, menu),
  };
}

function getLook(swimlane: PageSwimlane): MenuTileLook {
  if (isFolderSwimlane(swimlane)) return MenuTileLook.Folder;
  const isRectangle = swimlane.component?.settings?.tileShape === MenuTileLook.Rectangle;
  return isRectangle ? MenuTileLook.Rectangle : MenuTileLook.Circle;
}

interface MenuTileProps {
  readonly index: number;
  readonly menu: Menu;
  readonly look: MenuTileLook;
}

function MenuTile({ index, menu, look }: MenuTileProps) {
  const { title } = menu;
  const frameSize = frameSizes[look];
  const tile = { index, frameSize, title, className: `menu-tile menu-tile-${look}` };
  if (look === MenuTileLook.Folder) {
    return (
      <PlainTile {...tile}>
        <div className="folder-title" dir="auto">
          {title}
        </div>
      </PlainTile>
    );
  }
  const options = { mode: PictureMode.FIT, filters: [pictureFilters.fillBlur] };
  const url = mw.catalog.getPictureUrl({ media: menu, type: PictureType.Logo, size: frameSize, ...options });
  const caption = (
    <div className="tile-title one-line" dir="auto">
      {title}
    </div>
  );
  return (
    <PlainTile {...tile} texts={caption}>
      <FadingPicture url={url} className="tile-picture" />
    </PlainTile>
  );
}
