import { HlsPlayer } from './HlsPlayer';
import { fetchWall } from './wallLayout';

const player = new HlsPlayer(document.body);

void fetchWall().then(({ streams }) => {
  const remaining = [...streams];
  addEventListener('keydown', () => {
    const stream = remaining.shift();
    if (stream) player.play(stream);
  });
});
