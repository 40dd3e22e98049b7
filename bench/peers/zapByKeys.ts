import { fetchWall } from './wallLayout';

/**
 * The first key plays the first channel. After that the down key leads back, and any other onwards, but for a digit: it
 * names the channel that the next key plays.
 */
export async function zapByKeys(play: (url: string) => void): Promise<void> {
  const { streams } = await fetchWall();
  let index = -1;
  addEventListener('keydown', ({ key }) => {
    if (Number(key)) {
      index = Number(key) - 2;
      return;
    }
    index += key === 'ArrowDown' ? -1 : 1;
    const stream = streams[index];
    if (stream) play(stream);
  });
}
