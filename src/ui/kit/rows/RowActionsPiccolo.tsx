import { dimensions } from '../../foundation/dimensions';
import { TextType } from '../../foundation/text/TextType';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { Icon } from '../icon/Icon';
import { IconType } from '../icon/IconType';
import { ZorvanText } from '../text/ZorvanText';
import type { Row, RowAction } from './Row';
import { useItemPlace } from './useItemPlace';

const themeUpdater = new StylesUpdater(({ swimlane, tile }) => ({
  tile: { padding: 0, border: 0, background: 'none', textAlign: 'start' } as const,
  picture: {
    display: 'flex',
    alignItems: 'center',
    justifyContent: 'center',
    background: tile.poster.placeholder.background,
    color: tile.contentText.unfocused,
  } as const,
  label: { display: 'block', marginTop: dimensions.margins.medium, color: tile.contentText.unfocused } as const,
  // Beside a title of any length, an operator's words for it keep their room, and take no more.
  headerText: { color: swimlane.headerAction, maxWidth: '45vw' } as const,
}));

/** Beside the row's title, so that nobody has to go to the end of the row for them. */
export function RowHeaderActions({ actions }: { readonly actions: readonly RowAction[] }) {
  const { headerText } = useStyles(themeUpdater);
  return actions.map((action) => (
    <button
      key={action.name}
      type="button"
      className="swimlane-action"
      data-testid={`button_${action.name}`}
      onClick={() => action.onPress()}
    >
      <ZorvanText textType={TextType.SubheadMedium} numberOfLines={1} style={headerText}>
        {action.label}
      </ZorvanText>
    </button>
  ));
}

interface RowActionTileProps {
  readonly row: Row;
  readonly action: RowAction;
  readonly index: number;
}

/** Stands after the last item, and looks like one. */
export function RowActionTile({ row, action, index }: RowActionTileProps) {
  const { label, picture, tile } = useStyles(themeUpdater);
  const { frameSize, isSquare, itemWidth } = row;
  const borderRadius = isSquare ? 0 : dimensions.radius.large;
  return (
    <button
      type="button"
      style={{ ...tile, width: frameSize.width, ...useItemPlace(index, itemWidth) }}
      data-testid={`tile_${action.name}`}
      onClick={() => action.onPress()}
    >
      <div style={{ ...picture, ...frameSize, borderRadius }}>
        <Icon type={IconType.ShowAll} size={dimensions.tile.iconHeight} color="currentColor" />
      </div>
      <ZorvanText textType={TextType.TileTitle} numberOfLines={1} style={label}>
        {action.label}
      </ZorvanText>
    </button>
  );
}
