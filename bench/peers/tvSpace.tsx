/*
 * Draws the bench's wall with react-tv-space-navigation, so that this library can be measured on
 * the same tiles as the others. The wall is fetched first and then rendered once. Key presses pass
 * through the remote control hooks to the library, which moves the focus and tells each tile
 * whether it has it. The hooks have to be set before the root mounts, since that is when it
 * subscribes.
 */
import { createRoot } from 'react-dom/client';
import {
  DefaultFocus,
  Directions,
  SpatialNavigation,
  SpatialNavigationFocusableView,
  SpatialNavigationRoot,
  SpatialNavigationScrollView,
  SpatialNavigationVirtualizedList,
} from 'react-tv-space-navigation';
import type { Row, Tile, Wall } from '../wall';
import { TileView } from './TileView';
import { fetchWall, HEADING_HEIGHT, rowHeight, tileStep } from './wallLayout';

/**
 * A key that is missing here, such as Escape, reaches the library as null, which moves nothing.
 */
const DIRECTIONS: Record<string, Directions> = {
  ArrowLeft: Directions.LEFT,
  ArrowRight: Directions.RIGHT,
  ArrowUp: Directions.UP,
  ArrowDown: Directions.DOWN,
  Enter: Directions.ENTER,
};

/**
 * Hands back its own undoing: the library keeps that function and passes it to
 * remoteControlUnsubscriber.
 */
function onKeyDown(listener: (key: string) => void): () => void {
  const handle = (event: KeyboardEvent) => listener(event.key);
  addEventListener('keydown', handle);
  return () => removeEventListener('keydown', handle);
}

const renderTile = ({ item }: { item: Tile }) => (
  <SpatialNavigationFocusableView>
    {({ isFocused }) => <TileView tile={item} isFocused={isFocused} />}
  </SpatialNavigationFocusableView>
);

/**
 * The first tile sets the measures for the whole row, so its tiles have to be equally large. One
 * of 300 by 200 gives a step of 316 and a height of 248.
 */
function TileRow({ row }: { readonly row: Row }) {
  return (
    <div style={{ display: 'flex', flexDirection: 'column', width: innerWidth, height: rowHeight(row) }}>
      <h2>{row.title}</h2>
      <SpatialNavigationVirtualizedList data={row.tiles as Tile[]} itemSize={tileStep(row)} renderItem={renderTile} />
    </div>
  );
}

// The rows are not virtualized too: in such nested lists the focus got stuck on its way down.
function App({ wall }: { readonly wall: Wall }) {
  return (
    <SpatialNavigationRoot isActive>
      <div className="screen" data-testid="screen_home">
        <SpatialNavigationScrollView offsetFromStart={HEADING_HEIGHT}>
          <DefaultFocus>
            {wall.rows.map((row) => (
              <TileRow key={row.title} row={row} />
            ))}
          </DefaultFocus>
        </SpatialNavigationScrollView>
      </div>
    </SpatialNavigationRoot>
  );
}

SpatialNavigation.configureRemoteControl({
  remoteControlSubscriber: (move) => onKeyDown((key) => move(DIRECTIONS[key] ?? null)),
  remoteControlUnsubscriber: (unsubscribe) => unsubscribe(),
});
void fetchWall().then((wall) => createRoot(document.getElementById('root') as Element).render(<App wall={wall} />));
