import { dimensions } from '../../foundation/dimensions';
import { TextType } from '../../foundation/text/TextType';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { ZorvanText } from '../text/ZorvanText';
import type { Row, RowAction } from './Row';
import { useItemPlace } from './useItemPlace';

const themeUpdater = new StylesUpdater(({ swimlane, tile }) => ({
  tile: {
    padding: dimensions.margins.medium,
    border: 0,
    borderRadius: dimensions.radius.large,
    background: tile.poster.placeholder.background,
  },
  text: { color: swimlane.headerAction, textAlign: 'center' } as const,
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
  const { text, tile } = useStyles(themeUpdater);
  const style = { ...tile, ...row.frameSize, ...useItemPlace(index, row.itemWidth) };
  return (
    <button type="button" style={style} data-testid={`tile_${action.name}`} onClick={() => action.onPress()}>
      <ZorvanText textType={TextType.TileTitle} style={text}>
        {action.label}
      </ZorvanText>
    </button>
  );
}
