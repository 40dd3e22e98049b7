/*
 * Renders the wall with Norigin's spatial navigation, which decides where each arrow key leads.
 * Home, rows and tiles are nested focusables, linked through `FocusContext`. When focus arrives, a
 * tile's callback slides its row sideways and a row's callback slides the whole page, while
 * `focused` marks the tile.
 */
import { FocusContext, init, useFocusable } from '@noriginmedia/norigin-spatial-navigation';
import { useCallback, useEffect } from 'react';
import { createRoot } from 'react-dom/client';
import type { Row, Tile, Wall } from '../wall';
import { TileView } from './TileView';
import { fetchWall, rowTop, slide, tileStep } from './wallLayout';

interface Position {
  readonly index: number;
  readonly onFocus: (index: number) => void;
}

function FocusableTile({ tile, index, onFocus }: { readonly tile: Tile } & Position) {
  const { ref, focused } = useFocusable({ onFocus: useCallback(() => onFocus(index), [onFocus, index]) });
  return <TileView ref={ref} tile={tile} isFocused={focused} />;
}

function FocusableRow({ row, index, onFocus }: { readonly row: Row } & Position) {
  const { ref, focusKey } = useFocusable({ onFocus: useCallback(() => onFocus(index), [onFocus, index]) });
  // The tiles' container must stay the row's last child, as it is found by that position. The
  // title above it doesn't move.
  const showTile = useCallback(
    (column: number) => slide(ref.current.lastElementChild, column * tileStep(row), 0),
    [ref, row],
  );
  return (
    <FocusContext.Provider value={focusKey}>
      <div ref={ref}>
        <h2>{row.title}</h2>
        <div className="slider tiles">
          {row.tiles.map((tile, column) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: titles repeat, and the order never changes
            <FocusableTile key={column} tile={tile} index={column} onFocus={showTile} />
          ))}
        </div>
      </div>
    </FocusContext.Provider>
  );
}

function Home({ wall }: { readonly wall: Wall }) {
  const { ref, focusKey, focusSelf } = useFocusable();
  const showRow = useCallback((index: number) => slide(ref.current, 0, rowTop(wall, index)), [ref, wall]);
  // Gives the page its first focus. React runs the effects of children first, so the rows and
  // tiles are already mounted.
  useEffect(() => focusSelf(), [focusSelf]);
  return (
    <FocusContext.Provider value={focusKey}>
      <div className="screen" data-testid="screen_home">
        <div ref={ref} className="slider">
          {wall.rows.map((row, index) => (
            <FocusableRow key={row.title} row={row} index={index} onFocus={showRow} />
          ))}
        </div>
      </div>
    </FocusContext.Provider>
  );
}

// The library has to be set up before the first component that uses its hook renders.
init();
void fetchWall().then((wall) => createRoot(document.getElementById('root') as Element).render(<Home wall={wall} />));
