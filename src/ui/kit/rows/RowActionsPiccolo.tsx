import { dimensions } from '../../foundation/dimensions';
import { TextType } from '../../foundation/text/TextType';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { ZorvanText } from '../text/ZorvanText';
import type { Row, RowAction } from './Row';
import { useItemPlace } from './useItemPlace';

const themeUpdater = new StylesUpdater(({ swimlane, tile }) => ({
  padding: dimensions.margins.medium,
  border: 0,
  borderRadius: dimensions.radius.large,
  background: tile.poster.placeholder.background,
  text: { color: swimlane.headerAction, textAlign: 'center' } as const,
}));

/** Beside the row's title, so that nobody has to go to the end of the row for them. */
export function RowHeaderActions({ actions }: { readonly actions: readonly RowAction[] }) {
  const { text } = useStyles(themeUpdater);
  return actions.map((action) => (
    <button
      key={action.name}
      type="button"
      className="swimlane-action"
      data-testid={`button_${action.name}`}
      onClick={() => action.onPress()}
    >
      <ZorvanText textType={TextType.SubheadMedium} style={text}>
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
  const { text, ...look } = useStyles(themeUpdater);
  const style = { ...look, ...row.frameSize, ...useItemPlace(index, row.itemWidth) };
  return (
    <button type="button" style={style} data-testid={`tile_${action.name}`} onClick={() => action.onPress()}>
      <ZorvanText textType={TextType.TileTitle} style={text}>
        {action.label}
      </ZorvanText>
    </button>
  );
}
