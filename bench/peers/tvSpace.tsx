import { memo, useCallback, useEffect, useRef, useState } from 'react';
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
import { HlsPlayer } from './HlsPlayer';
import { TileView } from './TileView';
import { fetchWall, HEADING_HEIGHT, rowHeight, tileStep } from './wallLayout';

const DIRECTIONS: Record<string, Directions> = {
  ArrowLeft: Directions.LEFT,
  ArrowRight: Directions.RIGHT,
  ArrowUp: Directions.UP,
  ArrowDown: Directions.DOWN,
  Enter: Directions.ENTER,
};

function onKeyDown(listener: (key: string) => void): () => void {
  const handle = (event: KeyboardEvent) => listener(event.key);
  addEventListener('keydown', handle);
  return () => removeEventListener('keydown', handle);
}

function TileRow({ row, onSelect }: { readonly row: Row; readonly onSelect: () => void }) {
  const renderTile = useCallback(
    ({ item }: { item: Tile }) => (
      <SpatialNavigationFocusableView onSelect={onSelect}>
        {({ isFocused }) => <TileView tile={item} isFocused={isFocused} />}
      </SpatialNavigationFocusableView>
    ),
    [onSelect],
  );
  return (
    <div style={{ display: 'flex', flexDirection: 'column', width: innerWidth, height: rowHeight(row) }}>
      <h2>{row.title}</h2>
      <SpatialNavigationVirtualizedList data={row.tiles as Tile[]} itemSize={tileStep(row)} renderItem={renderTile} />
    </div>
  );
}

// The rows are not virtualized too: in such nested lists the focus got stuck on its way down.
const Rows = memo(({ wall, onSelect }: { readonly wall: Wall; readonly onSelect: () => void }) => (
  <SpatialNavigationScrollView offsetFromStart={HEADING_HEIGHT}>
    <DefaultFocus>
      {wall.rows.map((row) => (
        <TileRow key={row.title} row={row} onSelect={onSelect} />
      ))}
    </DefaultFocus>
  </SpatialNavigationScrollView>
));

function PlayerScreen({ stream, onBack }: { readonly stream?: string; readonly onBack: () => void }) {
  const host = useRef<HTMLDivElement>(null);
  useEffect(() => onKeyDown((key) => key === 'Escape' && onBack()), [onBack]);
  useEffect(() => {
    if (!host.current || !stream) return;
    const player = new HlsPlayer(host.current);
    player.play(stream);
    return () => player.dispose();
  }, [stream]);
  return <div ref={host} data-testid="screen_zapper" />;
}

function App({ wall }: { readonly wall: Wall }) {
  const [isWatching, setWatching] = useState(false);
  const watch = useCallback(() => setWatching(true), []);
  const leave = useCallback(() => setWatching(false), []);
  return (
    <>
      <SpatialNavigationRoot isActive={!isWatching}>
        <div className="screen" data-testid="screen_home">
          <Rows wall={wall} onSelect={watch} />
        </div>
      </SpatialNavigationRoot>
      {isWatching && <PlayerScreen stream={wall.streams[0]} onBack={leave} />}
    </>
  );
}

SpatialNavigation.configureRemoteControl({
  remoteControlSubscriber: (move) => onKeyDown((key) => move(DIRECTIONS[key] ?? null)),
  remoteControlUnsubscriber: (unsubscribe) => unsubscribe(),
});
void fetchWall().then((wall) => createRoot(document.getElementById('root') as Element).render(<App wall={wall} />));
